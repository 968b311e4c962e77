/*
 * Implements two goals that count events on their own board. Each one sets its target in
 * InitComponent from what the board contains, although the floor goal does so only if all floors
 * must be cleared. Each event then raises the count, updates the goal's text and checks for the
 * win. The floor goal shows what is left, the symbol goal what has been found.
 */
#include "levelflow/goals/BoardGoals.h"

#include <algorithm>

#include "board/BoardData.h"
#include "engine/floors/BurriedSymbolCreatorController.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

namespace {

// Returns all components of this type on the goal's board, even if the board hasn't been initialised yet.
template <class T>
std::vector<T*> AllOnBoardOf(const Component& goal) {
  return goal.Object().FindInParents<BoardData>()->Object().FindAllInTree<T>(Search::ALL);
}

// The comparison also covers a target of 0, which would otherwise divide by zero. 3 of 4 gives
// 0.75, while 5 of 4 and 0 of 0 both give 1.
float FractionDone(int done, int whole) {
  return done < whole ? static_cast<float>(done) / static_cast<float>(whole) : 1;
}

}  // namespace

// ---- Floors ----

void WinIlluminablesOn::Describe(ClassDescription& is) {
  is.Extends<AbstractWinCondition>();
  is.Named("WinIlluminablesOn");
  is.Field("targetIlluminations", &WinIlluminablesOn::targetIlluminations);
  is.Field("hasToFillAll", &WinIlluminablesOn::hasToFillAll);
  is.Field("thumbnail", &WinIlluminablesOn::thumbnail);
}

int WinIlluminablesOn::CountFloors() const {
  return static_cast<int>(AllOnBoardOf<LayeredBoardPiece>(*this).size());
}

std::string WinIlluminablesOn::CheckErrors() const {
  if (!hasToFillAll && targetIlluminations <= 0)
    return "IlluminablesOn: Targets count has to be 1 or supperior";
  const int floors = CountFloors();
  // Filling all floors needs at least one floor. Otherwise the board must have as many as the
  // target: a target of 12 on a board with 10 floors is an error.
  if (floors < (hasToFillAll ? 1 : targetIlluminations))
    return Format("the board only has {} floors to clear", floors);
  return "";
}

void WinIlluminablesOn::InitComponent() {
  AbstractWinCondition::InitComponent();
  // This replaces any configured target, and must happen before the first CheckWin, which compares
  // against it.
  if (hasToFillAll) targetIlluminations = CountFloors();
  LayeredBoardPiece::OnLayeredBoardPieceHasNoLayersLeft.Subscribe(&listening, [this](AbstractBoardPiece&) {
    // Count first, because the text and the win check below both read the new value.
    ++currentIlluminations;
    OnUpdateGoalInfo(*this, ToText(GetObjectivesLeft()), "-1", nullptr);
    CheckWin();
  });
  CheckWin();
}

float WinIlluminablesOn::CalculateObjectiveProgress() const {
  return FractionDone(currentIlluminations, targetIlluminations);
}

int WinIlluminablesOn::GetObjectivesLeft() const {
  // More floors than the target may be cleared. With 11 of 10, this stays at 0 instead of -1.
  return std::max(0, targetIlluminations - currentIlluminations);
}

WinConditionStatusData WinIlluminablesOn::GetWinConditionStatus() const {
  return {{.boardPieceType = &InfoOf<LayeredBoardPiece>(), .remaining = GetObjectivesLeft()}};
}

void WinIlluminablesOn::InitializeGoalInfo() {
  OnCreateAndInitializeGoalInfo(*this, ToText(GetObjectivesLeft()), false, nullptr);
}

// ---- Symbols ----

void WinFindSymbols::Describe(ClassDescription& is) {
  is.Extends<AbstractWinCondition>();
  is.Named("WinFindSymbols");
  is.Field("goalThumbnail", &WinFindSymbols::goalThumbnail);
}

std::string WinFindSymbols::CheckErrors() const {
  return AllOnBoardOf<BurriedSymbolCreatorController>(*this).empty() ? "no symbol is buried in the board"
                                                                     : "";
}

void WinFindSymbols::InitComponent() {
  AbstractWinCondition::InitComponent();
  // The target is fixed here, so symbols that are created later aren't part of it.
  targetBrivosToFind = static_cast<int>(AllOnBoardOf<BurriedSymbol>(*this).size());
  BurriedSymbol::OnBurriedBrivoReleased.Subscribe(&listening, [this](BurriedSymbol&) {
    ++currentBrivosFound;
    OnUpdateGoalInfo(*this, Text(), "+1", nullptr);
    CheckWin();
  });
  CheckWin();
}

// Reaches the symbols that exist at the time of the call. Symbols created afterwards don't get the
// frame.
void WinFindSymbols::SetGoalFrame(SceneObject& frame) const {
  for (BurriedSymbol* symbol : AllOnBoardOf<BurriedSymbol>(*this)) symbol->goalFrame = frame;
}

float WinFindSymbols::CalculateObjectiveProgress() const {
  return FractionDone(currentBrivosFound, targetBrivosToFind);
}

int WinFindSymbols::GetObjectivesLeft() const { return std::max(0, targetBrivosToFind - currentBrivosFound); }

void WinFindSymbols::InitializeGoalInfo() { OnCreateAndInitializeGoalInfo(*this, Text(), false, nullptr); }

// Two of five symbols give "2/5".
std::string WinFindSymbols::Text() const { return Format("{0}/{1}", currentBrivosFound, targetBrivosToFind); }

}  // namespace qv
