#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "platform/animate/Tween.h"
#include "platform/object/World.h"
#include "platform/routine/WaitList.h"

namespace qv {

// The state of a tween from its creation to its end. This class handles time, loops and callbacks, and
// subclasses define what changes.
class RunningTween : public Owned {
 public:
  RunningTween(TweenTarget owner, TweenTime time);

  // Advances the tween by this frame's time.
  void Advance();

  // Moves the tween forwards or back to this time, in seconds since its creation, including its delay. Moving
  // forwards plays everything in between.
  void Seek(double time);

  void Rewind();
  void Aim(vec4 goal, TweenTime time);
  void Complete();
  void End(bool completed);
  void EndWithOwner() override { End(false); }

  bool IsOver() const { return over; }
  bool IsPlaying() const { return !over && !arrived; }
  bool HasArrived() const { return arrived || completed; }
  double TotalDuration() const;

  // Releases the callbacks and what they captured. Must not be called while one of them may be running.
  virtual void Forget();

  void Release() {
    if (--references == 0) delete this;
  }

  int references = 0;
  bool isPart = false;  // belongs to a sequence, which updates it
  float delay = 0;
  int loops = 1;
  bool pingPong = false;
  bool realTime = false;
  Easing easing = OUT_QUAD;
  Curve curve;
  // Shared, so that a running callback can be replaced, even by itself.
  using Callback = std::shared_ptr<Tween::Callback>;
  Callback onBegun;
  Callback onStep;
  std::vector<Callback> onArrived;
  WaitList waiting;

 protected:
  // The duration of an endless tween. Seeking to this time completes any tween.
  static constexpr double FOREVER = std::numeric_limits<double>::infinity();
  // Tolerance in seconds for rounding errors in the sum of frame times.
  static constexpr double TIME_TOLERANCE = 1e-5;

  // Stores the target's current value as the start, and returns the distance from there to the goal.
  virtual float CaptureStart() { return 0; }
  // Applies the value at this progress, from 0 (start) to 1 (goal). Some easings exceed this range.
  virtual void Show(float) {}
  virtual void SetGoal(vec4) {}

  // Applies the state at this time within one loop.
  virtual void PlayTo(double time);
  // Restores the state before the start.
  virtual void GoBack() { Show(0); }
  virtual void EndParts(bool) {}

  SceneObject* const object;
  double duration = 0;  // of one loop, in seconds
  bool over = false;

 private:
  void Prepare();
  static void Call(const char* place, Callback callback);

  float speed = 0;
  double elapsed = 0;
  std::uint64_t bornInFrame;
  int loopsDone = 0;
  bool prepared = false;  // the start value is known
  bool begun = false;
  bool arrived = false;
  bool completed = false;
};

// Updates all tweens of the world once a frame, oldest first.
class TweenRunner : public WorldSubsystem {
 public:
  explicit TweenRunner(World&) {}
  ~TweenRunner() override;

  Phase When() const override { return Phase::TWEENS; }
  void Run() override;

  // True while any finite tween is playing.
  bool IsAnimating() const;

  void Add(RunningTween& tween);
  int Count() const { return static_cast<int>(all.size()); }
  const std::vector<RunningTween*>& All() const { return all; }

 private:
  std::vector<RunningTween*> all;
};

}  // namespace qv
