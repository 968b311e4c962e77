#pragma once

#include "platform/animate/Tween.h"

namespace qv {

// Plays tweens one after another or simultaneously. A sequence is itself a tween: it can be repeated, killed
// and awaited as a whole. Easing applies to each of its tweens, not to the sequence.
//
//   TweenSequence wobble(tile);
//   wobble.Append(RotateLocalTo(model, left, 0.1f)).Append(RotateLocalTo(model, right, 0.1f)).PingPong();
class TweenSequence : public Tween {
 public:
  explicit TweenSequence(TweenTarget owner);

  // Plays this tween after everything before it.
  TweenSequence& Append(const Tween& next);
  // Starts this tween together with the last one appended.
  TweenSequence& Join(const Tween& next);
  // Adds a pause.
  TweenSequence& Wait(float seconds);
  // Calls the function when the sequence reaches this point, in every loop.
  TweenSequence& Call(Callback call);

 private:
  TweenSequence& Add(const Tween& next, bool together);

  TweenTarget owner;
};

}  // namespace qv
