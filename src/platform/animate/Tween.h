#pragma once

#include <functional>
#include <utility>

#include "platform/animate/Curve.h"
#include "platform/object/SceneObject.h"

namespace qv {

class RunningTween;

// How long a tween takes: a number of seconds, or as long as its way needs at a speed. See AtSpeed.
struct TweenTime {
  TweenTime(float seconds) : amount(seconds) {}
  float amount;
  bool isSpeed = false;
};

// So many units a second; degrees a second for turns.
inline TweenTime AtSpeed(float speed) {
  TweenTime time(speed);
  time.isSpeed = true;
  return time;
}

// Whom a tween belongs to and ends with: an object, or one of its components. It may be missing or destroyed;
// then there is no tween.
struct TweenTarget {
  TweenTarget(SceneObject* object) : object(object && !object->HasEnded() ? object : nullptr) {}
  TweenTarget(SceneObject& object) : TweenTarget(&object) {}
  TweenTarget(Component* component)
      : object(component && !component->HasEnded() ? &component->Object() : nullptr), component(component) {}
  TweenTarget(Component& component) : TweenTarget(&component) {}
  template <class T>
  TweenTarget(const Ref<T>& ref) : TweenTarget(ref.Get()) {}

  SceneObject* object;
  Component* component = nullptr;
};

// Something that changes by itself over a time, such as a tile on its way; Tweens.h has all kinds of them. A
// Tween only names it: copies are cheap, and every call is harmless once it is over.
//
//   MoveTo(tile, place, 0.3f).Ease(OUT_QUAD).Delay(0.1f).Then(this, [this] { Land(); });
//   bool arrived = co_await MoveTo(tile, place, AtSpeed(6));
//
// It sets out in the frame in which it was made, from where its target stands then. It goes on while the
// target is inactive, and ends with it, without completing. Of several tweens that change the same thing the
// newest wins.
class Tween {
 public:
  static constexpr int ENDLESS = -1;
  using Callback = std::function<void()>;

  Tween() = default;
  explicit Tween(RunningTween* tween);
  Tween(const Tween& other) : Tween(other.tween) {}
  Tween(Tween&& other) noexcept : tween(std::exchange(other.tween, nullptr)) {}
  Tween& operator=(Tween other) noexcept {
    std::swap(tween, other.tween);
    return *this;
  }
  ~Tween();

  // ---- How it goes; said when it is made ----

  // Gains and loses speed like this; OUT_QUAD if nothing is said.
  Tween& Ease(Easing easing);
  // The same by a curve over the times from 0 to 1, where 0 is the start and 1 the goal.
  Tween& Ease(Curve curve);
  // Waits before it sets out.
  Tween& Delay(float seconds);
  // Repeats it, each time from the start.
  Tween& Loop(int times = ENDLESS);
  // Repeats it there and back.
  Tween& PingPong(int times = ENDLESS);
  // Goes by real time, whatever its target goes by.
  Tween& InRealTime();

  // ---- What happens on the way ----

  // When it sets out, its delay over.
  Tween& WhenBegun(Callback call);
  // After each step.
  Tween& EachStep(Callback call);
  // When it has arrived. Whoever is named as the listener is not called any more once it is destroyed.
  Tween& Then(Callback call);
  template <class Listener, class F>
  Tween& Then(Listener* listener, F call) {
    return Then([ref = Ref<Listener>(listener), call = std::move(call)]() mutable {
      if (ref) call();
    });
  }

  // ---- While it runs ----

  bool IsPlaying() const;

  // Seconds that it takes without its delay; at a speed that is known once it has set out.
  float Duration() const;

  // Ends it where it is, without completing.
  void Kill();

  // Jumps to the end and completes.
  void Complete();

  // Puts everything back to its start. From there it plays again, its delay included.
  void Rewind();

  // Sends a running tween to a new goal from where it is now; this frame's time counts already.
  void Aim(vec4 goal, TweenTime time);
  void Aim(vec3 goal, TweenTime time) { Aim(vec4(goal, 0), time); }

  // For routines: waits until it has arrived. False if it was killed or lost its target.
  bool BeginWait(RunningRoutine& routine) const;

 protected:
  friend class TweenSequence;
  RunningTween* tween = nullptr;
};

}  // namespace qv
