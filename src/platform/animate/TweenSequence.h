#pragma once

#include "platform/animate/Tween.h"

namespace qv {

// Tweens that play one after another, or some of them together. A sequence is a tween itself: it can be
// repeated, killed and awaited as a whole. It goes at a steady pace, each of its tweens at its own.
//
//   TweenSequence wobble(tile);
//   wobble.Append(TurnLocalTo(model, left, 0.1f)).Append(TurnLocalTo(model, right, 0.1f)).PingPong();
class TweenSequence : public Tween {
 public:
  explicit TweenSequence(TweenTarget owner);

  // Plays this after everything before it.
  TweenSequence& Append(const Tween& next);
  // Begins this together with the last one appended.
  TweenSequence& Join(const Tween& next);
  // Lets time pass.
  TweenSequence& Wait(float seconds);
  // Calls this at its turn, in every loop.
  TweenSequence& Call(Callback call);

 private:
  TweenSequence& Add(const Tween& next, bool together);

  TweenTarget owner;
};

}  // namespace qv
