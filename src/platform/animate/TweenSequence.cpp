/*
 * Plays tweens on one shared timeline. The sequence is itself a RunningTween and is added to the
 * TweenRunner, while its parts are marked with isPart and positioned by Seek from PlayTo. Append,
 * Join, Wait and Call all lead to RunningSequence::Add, which keeps a handle to the part so that
 * it outlives the caller's.
 */
#include "platform/animate/TweenSequence.h"

#include <algorithm>

#include "platform/animate/RunningTween.h"

namespace qv {

namespace {

class RunningSequence final : public RunningTween {
 public:
  explicit RunningSequence(TweenTarget owner) : RunningTween(owner, 0) {}

  void Add(RunningTween* part, bool together) {
    // A tween that already belongs to a sequence is ignored, so it never gets its time from two of
    // them.
    if (!part || part->isPart || part->IsOver()) return;
    part->isPart = true;
    parts.push_back({Tween(part), part, together});
  }

  void Forget() override {
    RunningTween::Forget();
    for (Part& part : parts) part.running->Forget();
  }

 protected:
  void PlayTo(double time) override {
    if (time >= shownAt)
      PlayForwards(time);
    else
      PlayBackwards(time);
    shownAt = time;
  }

  void GoBack() override { PlayTo(-FOREVER); }

  void EndParts(bool completed) override {
    for (Part& part : parts) part.running->End(completed);
  }

 private:
  struct Part {
    Tween keep;
    RunningTween* running;
    bool together;
    double start = 0;
  };

  // Calculates each part's start time while playing, because it depends on the durations of the parts before
  // it. These may only be known once those parts have started.
  void PlayForwards(double time) {
    // Example: parts of 0.3 s and 0.5 s, the second joined, both start at 0 and move the end to
    // 0.5, where the next appended part starts. A part's delay counts towards its length.
    double start = 0, end = 0;
    for (std::size_t i = 0; i < parts.size() && !over; ++i) {
      if (!parts[i].together) start = end;
      parts[i].start = start;
      RunningTween& part = *parts[i].running;
      if (time >= start - TIME_TOLERANCE) part.Seek(time == FOREVER ? FOREVER : time - start);
      end = std::max(end, start + part.delay + part.TotalDuration());
    }
    duration = end;
  }

  void PlayBackwards(double time) {
    // Runs from last to first, so that if parts change the same value, the earliest one restores
    // its start value last.
    for (std::size_t i = parts.size(); i-- > 0 && !over;) parts[i].running->Seek(time - parts[i].start);
  }

  std::vector<Part> parts;
  double shownAt = 0;
};

}  // namespace

TweenSequence::TweenSequence(TweenTarget owner) : owner(owner) {
  if (!owner.object) return;
  *static_cast<Tween*>(this) = Tween(new RunningSequence(owner));
  owner.object->GetWorld().Get<TweenRunner>().Add(*tween);
}

TweenSequence& TweenSequence::Append(const Tween& next) { return Add(next, false); }

TweenSequence& TweenSequence::Join(const Tween& next) { return Add(next, true); }

TweenSequence& TweenSequence::Wait(float seconds) {
  return owner.object ? Append(Tween(new RunningTween(owner, seconds))) : *this;
}

TweenSequence& TweenSequence::Call(Callback call) {
  if (!owner.object) return *this;
  // A tween of length 0 carries the callback, so the call takes up no time in the sequence.
  Tween turn(new RunningTween(owner, 0));
  return Append(turn.Then(std::move(call)));
}

TweenSequence& TweenSequence::Add(const Tween& next, bool together) {
  if (tween) static_cast<RunningSequence*>(tween)->Add(next.tween, together);
  return *this;
}

}  // namespace qv
