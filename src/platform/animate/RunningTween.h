#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "platform/animate/Tween.h"
#include "platform/object/World.h"
#include "platform/routine/WaitList.h"

namespace qv {

// A tween from its making to its end. Each kind says what changes; time, loops and callbacks are the same for
// all.
class RunningTween : public Owned {
 public:
  RunningTween(TweenTarget owner, TweenTime time);

  // Lets this frame's time pass.
  void Advance();

  // Shows it as it is this long after it was made, its delay included. Whatever lies on the way is played
  // through.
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

  // Lets go of what the callbacks hold. Never while one of them may be running.
  virtual void Forget();

  void Release() {
    if (--references == 0) delete this;
  }

  int references = 0;
  bool isPart = false;  // of a sequence, which moves it
  float delay = 0;
  int loops = 1;
  bool pingPong = false;
  bool realTime = false;
  Easing easing = OUT_QUAD;
  Curve curve;
  // Shared, so that a callback may set others in its own place.
  using Callback = std::shared_ptr<Tween::Callback>;
  Callback onBegun;
  Callback onStep;
  std::vector<Callback> onArrived;
  WaitList waiting;

 protected:
  // The length of a tween that only others end. As a time it is the end of every tween.
  static constexpr double FOREVER = std::numeric_limits<double>::infinity();
  // Sums of frame times may fall short of the exact moment by this much.
  static constexpr double ROUNDING = 1e-5;

  // Remembers where the target is now, and returns the length of its way from there.
  virtual float SetOut() { return 0; }
  // Puts the target on its way: 0 is the start, 1 the goal. Some easings lead beyond both.
  virtual void Show(float) {}
  // Changes the goal.
  virtual void SetGoal(vec4) {}

  // Shows it at this time of one loop.
  virtual void PlayTo(double time);
  // Shows it as it was before it set out.
  virtual void GoBack() { Show(0); }
  virtual void EndParts(bool) {}

  SceneObject* const object;
  double duration = 0;  // of one loop
  bool over = false;

 private:
  void Prepare();
  static void Call(const char* place, Callback callback);

  float speed = 0;
  double elapsed = 0;
  std::uint64_t bornInFrame;
  int loopsDone = 0;
  bool prepared = false;  // knows where it starts
  bool begun = false;
  bool arrived = false;
  bool completed = false;
};

// Moves all tweens of the world once a frame, the oldest first.
class TweenRunner : public WorldPart {
 public:
  explicit TweenRunner(World&) {}
  ~TweenRunner() override;

  Phase When() const override { return Phase::TWEENS; }
  void Run() override;

  // Some tween will arrive; the others repeat without end.
  bool IsUnderWay() const;

  void Add(RunningTween& tween);
  int Count() const { return static_cast<int>(all.size()); }
  const std::vector<RunningTween*>& All() const { return all; }

 private:
  std::vector<RunningTween*> all;
};

}  // namespace qv
