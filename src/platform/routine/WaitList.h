#pragma once

#include <cstddef>

namespace qv {

class RunningRoutine;

// The routines that wait for one thing, in the order in which they started waiting. A class with a WaitList
// as a member can be awaited: see Waitable in Routine.h.
class WaitList {
 public:
  WaitList() = default;
  WaitList(const WaitList&) = delete;
  WaitList& operator=(const WaitList&) = delete;

  // Resumes all routines that are still waiting, at the next point in the frame at which routines run. Their
  // co_await returns false.
  ~WaitList() {
    if (first) Finish(false);
  }

  void Add(RunningRoutine& routine);

  // Resumes all waiting routines, and their co_await returns `completed`. If it is true, they continue
  // immediately, otherwise at the next point in the frame at which routines run.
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

// The routines that wait for a member of a component, such as one of its events. Once the component has
// ended, the event can no longer occur, so co_await returns false.
class MemberWaitList : public WaitList {
 public:
  explicit MemberWaitList(const void* member) : member(member) {}
  ~MemberWaitList() { Leave(); }

  void Add(RunningRoutine& routine);

  // Ends all waits for members of the object at this address.
  static void EndMembersOf(const void* holder, std::size_t size);

 private:
  void Leave();

  // The head of the linked list of all lists in which routines have waited.
  static MemberWaitList* firstList;
  const void* member;
  MemberWaitList* previousList = nullptr;
  MemberWaitList* nextList = nullptr;
  bool isListed = false;
};

// Something that finishes only once, such as a download. If it has already succeeded, co_await returns
// immediately.
class Completion {
 public:
  void Finish(bool completed = true) {
    if (over) return;
    over = true, succeeded = completed;
    waiting.Finish(completed);
  }
  bool IsOver() const { return over; }
  bool Succeeded() const { return succeeded; }

  // Called by co_await: see Waitable in Routine.h.
  bool BeginWait(RunningRoutine& routine);

 private:
  bool over = false;
  bool succeeded = false;
  MemberWaitList waiting{this};
};

}  // namespace qv
