/*
 * Connects a goal to the UI and reports its success. InitComponent waits for the level UI, after
 * which the goal requests its counters; CheckWin later leads either to an event or to a stored
 * flag.
 */
#include "board/goals/AbstractWinCondition.h"

#include "board/IMatchEngine.h"
#include "platform/describe/Describe.h"

namespace qv {

void AbstractWinCondition::Describe(ClassDescription& is) {
  is.Field("dontRaiseWin", &AbstractWinCondition::dontRaiseWin);
}

void AbstractWinCondition::InitComponent() {
  IMatchEngine::OnLevelUIInitialized.Subscribe(this, &AbstractWinCondition::HandleOnGameUiInitialized);
}

// The UI is initialised for each board, but a goal requests its counters only once.
void AbstractWinCondition::HandleOnGameUiInitialized() {
  IMatchEngine::OnLevelUIInitialized.Unsubscribe(this, &AbstractWinCondition::HandleOnGameUiInitialized);
  InitializeGoalInfo();
}

void AbstractWinCondition::CheckWin() {
  if (Check()) RaiseOnWinChecked();
}

void AbstractWinCondition::RaiseOnWinChecked() {
  // The flag is never cleared again, so the goal stays achieved even if Check later returns false.
  if (dontRaiseWin)
    isConditionAchieved = true;
  else
    OnWinChecked();
}

void AbstractWinCondition::LaunchNewStartReachedEvent(int star) {
  // Stored before the event, so that handlers already read the new number.
  starsReached = star;
  OnNewStarReached(star);
}

}  // namespace qv
