/*
 * Links waiting routines into lists through pointers in the routines themselves, so joining and
 * leaving needs no search. There is one set of links, so a routine is in one WaitList at a time.
 * Finish empties a list, either by running its routines or by passing each to ResumeLater. Lists
 * for members also join a global chain, where EndMembersOf looks for those inside an object.
 */
#include "platform/routine/WaitList.h"

#include <cstdint>

#include "platform/routine/Routine.h"

namespace qv {

void WaitList::Add(RunningRoutine& routine) {
  routine.StopWaiting();
  routine.waitsIn = this;
  routine.previousWaiter = last;
  routine.nextWaiter = nullptr;
  (last ? last->nextWaiter : first) = &routine;
  last = &routine;
}

void WaitList::Remove(RunningRoutine& routine) {
  (routine.previousWaiter ? routine.previousWaiter->nextWaiter : first) = routine.nextWaiter;
  (routine.nextWaiter ? routine.nextWaiter->previousWaiter : last) = routine.previousWaiter;
  routine.waitsIn = nullptr;
  routine.previousWaiter = routine.nextWaiter = nullptr;
}

// The loop ends because Add first unlinks the routine from the other list, which must not be this
// one.
void WaitList::Append(WaitList& other) {
  while (RunningRoutine* routine = other.first) Add(*routine);
}

void WaitList::Prepend(WaitList& other) {
  // Taking the last one first keeps the order: C, D before A, B becomes D, A, B and then C, D, A,
  // B.
  while (RunningRoutine* routine = other.last) {
    other.Remove(*routine);
    routine->waitsIn = this;
    routine->nextWaiter = first;
    (first ? first->previousWaiter : last) = routine;
    first = routine;
  }
}

void WaitList::Finish(bool completed) {
  if (!first) return;
  if (!completed) {
    while (first) first->ResumeLater(false);
    return;
  }
  // Routines that wait here again while the others run are not in this separate list, so they
  // aren't resumed twice.
  WaitList ready;
  ready.Append(*this);
  for (RunningRoutine* routine = ready.first; routine; routine = routine->nextWaiter) routine->answer = true;
  RunningRoutine::RunAll(ready);
}

MemberWaitList* MemberWaitList::firstList = nullptr;

void MemberWaitList::Add(RunningRoutine& routine) {
  WaitList::Add(routine);
  if (isListed) return;
  isListed = true;
  nextList = firstList;
  if (firstList) firstList->previousList = this;
  firstList = this;
}

void MemberWaitList::Leave() {
  if (!isListed) return;
  isListed = false;
  (previousList ? previousList->nextList : firstList) = nextList;
  if (nextList) nextList->previousList = previousList;
  previousList = nextList = nullptr;
}

void MemberWaitList::EndMembersOf(const void* holder, std::size_t size) {
  auto begin = reinterpret_cast<std::uintptr_t>(holder);
  for (MemberWaitList *list = firstList, *next; list; list = next) {
    // Leave clears nextList, so it is read first.
    next = list->nextList;
    // The subtraction is unsigned, so addresses below begin give a huge number and fail too. With
    // begin 1000 and size 64, 1016 gives 16 and matches, but 1064 gives 64 and doesn't.
    if (reinterpret_cast<std::uintptr_t>(list->member) - begin >= size) continue;
    list->Leave();
    list->Finish(false);
  }
}

bool Completion::BeginWait(RunningRoutine& routine) {
  if (over && succeeded) return false;
  if (over)
    routine.ResumeLater(false);
  else
    waiting.Add(routine);
  return true;
}

}  // namespace qv
