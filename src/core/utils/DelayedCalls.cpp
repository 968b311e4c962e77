/*
 * Runs each delayed call as a coroutine. Calls of a component's methods in game time go through
 * Add, which records them in pending so that they can be stopped; the others are not recorded.
 */
#include "core/utils/DelayedCalls.h"

namespace qv {

namespace {

Routine AfterFrames(int frames, DelayedCalls::Call call) {
  for (int i = 0; i < frames; ++i) co_await NextFrame();
  if (call) call();
}

Routine AfterSeconds(float delay, DelayedCalls::Call call) {
  co_await Seconds(delay);
  if (call) call();
}

}  // namespace

void DelayedCalls::DoAfterFrames(int framesToDelay, Call callback) {
  host.Start(AfterFrames(framesToDelay, std::move(callback)));
}

void DelayedCalls::DoAfterSeconds(float delay, Call callback) {
  host.Start(AfterSeconds(delay, std::move(callback)));
}

void DelayedCalls::SafeDoAfterSeconds(Ref<Component> sender, float delay, Call callback) {
  DoAfterSeconds(delay, [sender, callback = std::move(callback)] {
    if (sender && callback) callback();
  });
}

void DelayedCalls::CancelInvokes(Component& caller) {
  for (Pending& call : pending)
    if (call.caller == Ref<Component>(caller)) call.routine.Stop();
}

void DelayedCalls::Add(Component& caller, std::any task, Routine routine) {
  std::erase_if(pending, [](const Pending& call) { return !call.routine.IsRunning(); });
  pending.push_back({caller, std::move(task), host.Start(std::move(routine))});
}

Routine DelayedCalls::CallLater(Ref<Component> caller, Call call, float delay, float rate) {
  co_await Seconds(delay);
  // Checked again after each wait, because the call holds a plain pointer to the caller. A rate of
  // 0 ends the loop after one call.
  while (caller) {
    CatchAndLog("a delayed call", call);
    if (rate <= 0) co_return;
    co_await Seconds(rate);
  }
}

Routine DelayedCalls::CallInRealTime(Call call, float time) {
  // With a time of 0, the loop is skipped and the call is made without waiting.
  for (float elapsed = 0; elapsed < time;) {
    elapsed += World::Current().clock.realFrameTime;
    co_await EndOfFrame();
  }
  call();
}

}  // namespace qv
