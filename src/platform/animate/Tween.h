#pragma once

#include <functional>
#include <utility>

#include "platform/animate/Curve.h"
#include "platform/object/SceneObject.h"

namespace qv {

class RunningTween;

// The duration of a tween: either in seconds, or calculated from its distance and a speed. See AtSpeed.
struct TweenTime {
  TweenTime(float seconds) : amount(seconds) {}
  float amount;
  bool isSpeed = false;
};

// The speed is in units per second, or in degrees per second for rotations.
inline TweenTime AtSpeed(float speed) {
  TweenTime time(speed);
  time.isSpeed = true;
  return time;
}

// The object or component that a tween belongs to. When it is destroyed, the tween ends. If it is missing or
// already destroyed, no tween is created.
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

// An animation of a value, such as a moving tile. Tweens.h has functions to create them. A Tween is only a
// handle: copies are cheap, and calls do nothing once the tween is over.
//
//   MoveTo(tile, place, 0.3f).Ease(OUT_QUAD).Delay(0.1f).Then(this, [this] { Land(); });
//   bool arrived = co_await MoveTo(tile, place, AtSpeed(6));
//
// A tween starts in the frame in which it is created, or after its delay, from the value that its target has
// then. It continues while the target is inactive. If the target is destroyed, the tween ends without
// completing. If several tweens change the same value, the newest wins.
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

  // ---- Options, to be set when the tween is created ----

  // Sets the easing. The default is OUT_QUAD.
  Tween& Ease(Easing easing);
  // Eases along a custom curve. The curve's time runs from 0 to 1, where a value of 0 is the start and 1 is
  // the goal.
  Tween& Ease(Curve curve);
  Tween& Delay(float seconds);
  // Repeats the tween, each time from the start.
  Tween& Loop(int times = ENDLESS);
  // Repeats the tween, alternating between forwards and backwards. Each direction counts as one repetition.
  Tween& PingPong(int times = ENDLESS);
  // Runs on real time, regardless of the target's clock.
  Tween& InRealTime();

  // ---- Callbacks ----

  // Called when the tween starts, after its delay.
  Tween& WhenBegun(Callback call);
  // Called after each update.
  Tween& EachStep(Callback call);
  // Called when the tween completes. If a listener is given, the call is skipped once it has been destroyed.
  Tween& Then(Callback call);
  template <class Listener, class F>
  Tween& Then(Listener* listener, F call) {
    return Then([ref = Ref<Listener>(listener), call = std::move(call)]() mutable {
      if (ref) call();
    });
  }

  // ---- Control ----

  bool IsPlaying() const;

  // Returns the duration in seconds, not including the delay. If the tween was created with a speed, the
  // duration is only known once it has started.
  float Duration() const;

  // Stops the tween where it is, without completing it.
  void Kill();

  // Jumps to the end and completes the tween.
  void Complete();

  // Restores the start value and plays the tween again, including its delay.
  void Rewind();

  // Gives a running tween a new goal, starting from the current value. This frame's time already counts
  // towards the new movement.
  void Aim(vec4 goal, TweenTime time);
  void Aim(vec3 goal, TweenTime time) { Aim(vec4(goal, 0), time); }

  // Called by co_await, which waits until the tween has completed. co_await returns false if the tween was
  // killed or its target was destroyed.
  bool BeginWait(RunningRoutine& routine) const;

 protected:
  friend class TweenSequence;
  RunningTween* tween = nullptr;
};

}  // namespace qv
