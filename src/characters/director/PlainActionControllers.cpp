/*
 * Launches turns without counting: one trigger reacts to the board being shown and blocks swaps
 * until its action is over, the other waits for calls and uses a flag to prevent overlapping
 * turns.
 */
#include "characters/director/PlainActionControllers.h"

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"

namespace qv {

void ActOnShowBoardActionController::Describe(ClassDescription& is) {
  is.Named("ActOnShowBoardActionController");
}

void ActOnShowBoardActionController::WhenCreated() {
  AbstractActionController::WhenCreated();
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) {
    // The flag is only exchanged while the trigger is enabled, so a board shown before that
    // doesn't use up the single turn.
    if (IsTriggerEnabled() && !std::exchange(hasScheduledTurn, true)) ManageAction();
  });
}

void ActOnShowBoardActionController::WhenTriggerEnabled() {
  if (!hasScheduledTurn) noSwaps = Hold(LevelHolds::tileInput, this);
}

void ActOnShowBoardActionController::CancelScheduledTurns() {
  AbstractActionController::CancelScheduledTurns();
  // A turn in progress keeps its hold, which is released when the action finishes.
  if (!baseBehaviour->IsActing()) noSwaps.Release();
}

void GenericActionController::Describe(ClassDescription& is) { is.Named("GenericActionController"); }

Routine GenericActionController::DelayedManageAction() {
  co_await NextFrame();
  // Checked after the wait: of two requests in one frame, the first sets the flag and the second
  // is dropped.
  if (!isDoingAction) ManageAction();
}

void GenericActionController::ManageAction() {
  isDoingAction = true;
  AbstractActionController::ManageAction();
}

void GenericActionController::CancelScheduledTurns() {
  AbstractActionController::CancelScheduledTurns();
  if (!baseBehaviour->IsActing()) isDoingAction = false;
}

}  // namespace qv
