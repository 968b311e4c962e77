#pragma once

#include <cstddef>

namespace qv {

class RunningRoutine;

// The routines that wait for one thing, in the order in which they began to. Whoever owns the thing keeps a
// WaitList, and anything that has one can be awaited: see Routine.h.
class WaitList {
 public:
  WaitList() = default;
  WaitList(const WaitList&) = delete;
  WaitList& operator=(const WaitList&) = delete;

  // What the waiters hoped for can never come now: they go on with false in the next slot.
  ~WaitList() {
    if (first) Finish(false);
  }

  void Add(RunningRoutine& routine);

  // Resumes on the spot everybody who waits at this moment; they see whether the thing was completed. Those
  // who learn that it was not go on in the next slot.
  void Finish(bool completed = true);

  bool IsEmpty() const { return first == nullptr; }

  // Moves all routines of the other list to the end of this one, or to its beginning.
  void Append(WaitList& other);
  void Prepend(WaitList& other);

  RunningRoutine* First() const { return first; }
  void Remove(RunningRoutine& routine);

 private:
  RunningRoutine* first = nullptr;
  RunningRoutine* last = nullptr;
};

// The routines that wait for a thing which some component holds as a member, such as one of its events. Once
// that component has ended, the thing can never come, and they are told so.
class MemberWaitList : public WaitList {
 public:
  explicit MemberWaitList(const void* member) : member(member) {}
  ~MemberWaitList() { Leave(); }

  void Add(RunningRoutine& routine);

  // Lets go whoever waits for a member of this holder.
  static void EndMembersOf(const void* holder, std::size_t size);

 private:
  void Leave();

  // All lists that somebody has waited in.
  static MemberWaitList* firstList;
  const void* member;
  MemberWaitList* previousList = nullptr;
  MemberWaitList* nextList = nullptr;
  bool isListed = false;
};

// Something that is over once and for all at some time, such as a download. Awaiting it afterwards costs no
// frame.
class Completion {
 public:
  void Finish(bool completed = true) {
    if (over) return;
    over = true, succeeded = completed;
    waiting.Finish(completed);
  }
  bool IsOver() const { return over; }
  bool Succeeded() const { return succeeded; }

  // For routines: see Waitable in Routine.h.
  bool BeginWait(RunningRoutine& routine);

 private:
  bool over = false;
  bool succeeded = false;
  MemberWaitList waiting{this};
};

}  // namespace qv
