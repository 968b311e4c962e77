/*
 * Drives tweens through delay, loops and callbacks, and keeps the world's list of them. Run calls
 * Advance on the live tweens, which adds the frame time, and Seek does the main work: it prepares
 * the start value, plays the loops up to the requested time and calls the callbacks. Those may end
 * the tween, so Seek looks at over again after them.
 */
#include "platform/animate/RunningTween.h"

#include <algorithm>

#include "platform/base/Log.h"

namespace qv {

RunningTween::RunningTween(TweenTarget owner, TweenTime time)
    : object(owner.object), bornInFrame(object->GetWorld().clock.frame) {
  if (time.isSpeed)
    speed = time.amount;
  else
    duration = time.amount;
  JoinOwner(owner.component ? static_cast<Owner&>(*owner.component) : *owner.object);
}

double RunningTween::TotalDuration() const { return loops == Tween::ENDLESS ? FOREVER : loops * duration; }

void RunningTween::Advance() {
  const Clock& clock = object->GetWorld().clock;
  // Adds no time in the frame of creation or of a rewind, so that the tween starts from time 0.
  if (clock.frame != bornInFrame) elapsed += realTime ? clock.realFrameTime : object->FrameTime();
  Seek(elapsed);
  if (arrived) End(true);
}

void RunningTween::Prepare() {
  if (prepared) return;
  prepared = true;
  float length = CaptureStart();
  // Speed can become a duration only once the start is known. A distance of 6 at speed 3 takes 2
  // seconds.
  if (speed > 0) duration = length / speed;
}

void RunningTween::Seek(double time) {
  if (over) return;
  time -= delay;
  if (time < -TIME_TOLERANCE) {
    if (begun) CatchAndLog("a tween", [this] { GoBack(); });
    begun = arrived = false;
    loopsDone = 0;
    return;
  }
  if (arrived && time >= TotalDuration() - TIME_TOLERANCE) return;
  arrived = false;
  Prepare();
  if (!begun) {
    begun = true;
    Call("a tween's beginning", onBegun);
  }
  while (loopsDone > 0 && time < loopsDone * duration - TIME_TOLERANCE) --loopsDone;
  // With a duration of 1, three loops and a time of 2.5, this plays loops 0 and 1 to their end and
  // loop 2 up to 0.5.
  while (!over) {
    // The first loop skips the product, because 0 times an infinite duration would be NaN.
    double inLoop = loopsDone > 0 ? time - loopsDone * duration : time;
    bool isBackwards = pingPong && loopsDone % 2 == 1;
    CatchAndLog("a tween", [&] { PlayTo(isBackwards ? std::max(duration - inLoop, 0.0) : inLoop); });
    if (inLoop < duration - TIME_TOLERANCE) break;
    // An endless tween arrives only when sought to FOREVER, as Complete does.
    arrived = loops == Tween::ENDLESS ? time == FOREVER : loopsDone + 1 >= loops;
    if (arrived) break;
    ++loopsDone;
    if (!pingPong) CatchAndLog("a tween", [this] { GoBack(); });
    // An endless tween with a duration of 0 would never leave this loop, so play only one iteration per
    // frame.
    if (loops == Tween::ENDLESS && duration <= TIME_TOLERANCE) break;
  }
  if (!over) Call("a tween's step", onStep);
  if (!arrived) return;
  for (std::size_t i = 0; i < onArrived.size() && !over; ++i) Call("a tween's end", onArrived[i]);
  if (isPart) waiting.Finish();
}

void RunningTween::Call(const char* place, Callback callback) {
  // The pointer was passed by value, which keeps the callback alive if it replaces itself while
  // running.
  if (callback && *callback) CatchAndLog(place, *callback);
}

void RunningTween::PlayTo(double time) {
  float fraction = time >= duration - TIME_TOLERANCE ? 1
                   : time <= 0                       ? 0
                                                     : static_cast<float>(time / duration);
  Show(curve.IsEmpty() ? Eased(easing, fraction) : curve.At(fraction));
}

void RunningTween::Rewind() {
  Seek(-1);
  elapsed = 0;
  bornInFrame = object->GetWorld().clock.frame;
}

void RunningTween::Aim(vec4 goal, TweenTime time) {
  if (over) return;
  SetGoal(goal);
  speed = time.isSpeed ? time.amount : 0;
  if (!time.isSpeed) duration = time.amount;
  elapsed = delay = 0;
  loopsDone = 0;
  // The next Seek captures the current value as the new start. Since begun is left alone, a tween
  // under way doesn't call onBegun again.
  prepared = arrived = false;
}

void RunningTween::Complete() {
  Seek(FOREVER);
  End(true);
}

void RunningTween::End(bool wasCompleted) {
  if (over) return;
  // Set before the steps below, so that a nested End returns at once.
  over = true;
  completed = wasCompleted;
  LeaveOwner();
  EndParts(wasCompleted);
  waiting.Finish(wasCompleted);
}

void RunningTween::Forget() {
  onBegun = onStep = nullptr;
  onArrived.clear();
}

// ---- The runner ----

TweenRunner::~TweenRunner() {
  for (RunningTween* tween : all) tween->End(false);
  for (RunningTween* tween : std::exchange(all, {})) {
    if (!tween->isPart) tween->Forget();
    tween->Release();
  }
}

bool TweenRunner::IsAnimating() const {
  return std::ranges::any_of(all, [](const RunningTween* tween) {
    return tween->IsPlaying() && !tween->isPart && tween->loops != Tween::ENDLESS;
  });
}

void TweenRunner::Add(RunningTween& tween) {
  // The list holds its own reference until Run or the destructor releases it.
  ++tween.references;
  all.push_back(&tween);
}

void TweenRunner::Run() {
  // Fixes the count first, so tweens added by callbacks wait for the next run.
  for (std::size_t i = 0, count = all.size(); i < count; ++i)
    if (!all[i]->IsOver() && !all[i]->isPart) all[i]->Advance();

  // Destroying callbacks may run any code, and even start new tweens, so remove the tweens from the list
  // before releasing them.
  auto isGone = [](RunningTween* tween) { return tween->IsOver() || tween->isPart; };
  if (std::none_of(all.begin(), all.end(), isGone)) return;
  std::vector<RunningTween*> gone;
  std::copy_if(all.begin(), all.end(), std::back_inserter(gone), isGone);
  std::erase_if(all, isGone);
  for (RunningTween* tween : gone) {
    // A part leaves this list but keeps its callbacks, since its sequence still updates it.
    if (!tween->isPart) tween->Forget();
    tween->Release();
  }
}

}  // namespace qv
