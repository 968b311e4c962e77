/*
 * Forwards calls from a Tween to the RunningTween it points to. Copies share that one tween and
 * its settings: the constructor counts a reference and the destructor gives it back through
 * Release. The pointer is tested before each use, so an empty handle accepts a whole chain of
 * options and does nothing.
 */
#include "platform/animate/Tween.h"

#include "platform/animate/RunningTween.h"

namespace qv {

Tween::Tween(RunningTween* tween) : tween(tween) {
  if (tween) ++tween->references;
}

Tween::~Tween() {
  if (tween) tween->Release();
}

Tween& Tween::Ease(Easing easing) {
  if (tween) tween->easing = easing;
  return *this;
}

Tween& Tween::Ease(Curve curve) {
  if (tween) tween->curve = std::move(curve);
  return *this;
}

Tween& Tween::Delay(float seconds) {
  if (tween) tween->delay = seconds;
  return *this;
}

Tween& Tween::Loop(int times) {
  if (tween) tween->loops = times;
  return *this;
}

Tween& Tween::PingPong(int times) {
  // The comma keeps both assignments under the same if.
  if (tween) tween->loops = times, tween->pingPong = true;
  return *this;
}

Tween& Tween::InRealTime() {
  if (tween) tween->realTime = true;
  return *this;
}

Tween& Tween::WhenBegun(Callback call) {
  if (tween) tween->onBegun = std::make_shared<Callback>(std::move(call));
  return *this;
}

Tween& Tween::EachStep(Callback call) {
  if (tween) tween->onStep = std::make_shared<Callback>(std::move(call));
  return *this;
}

Tween& Tween::Then(Callback call) {
  // Adds to a list, while WhenBegun and EachStep replace the callback set before.
  if (tween) tween->onArrived.push_back(std::make_shared<Callback>(std::move(call)));
  return *this;
}

bool Tween::IsPlaying() const { return tween && tween->IsPlaying(); }

float Tween::Duration() const { return tween ? static_cast<float>(tween->TotalDuration()) : 0; }

void Tween::Kill() {
  if (tween) tween->End(false);
}

void Tween::Complete() {
  if (tween && !tween->IsOver()) tween->Complete();
}

void Tween::Rewind() {
  if (tween && !tween->IsOver()) tween->Rewind();
}

void Tween::Aim(vec4 goal, TweenTime time) {
  if (tween) tween->Aim(goal, time);
}

// Returns false without registering the routine if the tween has already arrived. An empty tween,
// or one that ended early, resumes the routine later with false.
bool Tween::BeginWait(RunningRoutine& routine) const {
  if (tween && tween->HasArrived()) return false;
  if (tween && !tween->IsOver())
    tween->waiting.Add(routine);
  else
    routine.ResumeLater(false);
  return true;
}

}  // namespace qv
