/*
 * Counts the player's moves down and launches a turn when the countdown falls below 1. A move is
 * counted as soon as it is announced; NewMove then decides under a turn lock whether to act.
 * ManageAction adds the next interval before it calls the base class. A turn that falls due while
 * the character acts or the trigger is disabled is caught up by HandleOnActionFinished or
 * WhenTriggerEnabled, through one delayed routine at a time.
 */
#include "characters/director/TurnActionController.h"

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/counters/UICounterPanelConfigurator.h"
#include "platform/describe/Describe.h"

namespace qv {

void TurnActionController::Describe(ClassDescription& is) {
  is.Named("TurnActionController");
  is.Field("doActionAfterTurns", &TurnActionController::doActionAfterTurns);
  is.Field("waitNturnsBeforeFirstActionInvocation",
           &TurnActionController::waitNturnsBeforeFirstActionInvocation);
  is.Field("repeatActionInvokeMaxTimes", &TurnActionController::repeatActionInvokeMaxTimes);
  is.Field("desactivatedOnWinGame", &TurnActionController::desactivatedOnWinGame);
}

void TurnActionController::WhenCreated() {
  AbstractActionController::WhenCreated();
  // With an interval of 3 and 2 additional moves, the countdown starts at 5, so the first turn
  // comes on the fifth move.
  countUntilNextMove = waitNturnsBeforeFirstActionInvocation + doActionAfterTurns;
  if (desactivatedOnWinGame)
    Match3Logic::OnWinGame.Subscribe(this, &TurnActionController::StopCountingForGood);
}

// ---- Counting moves; this continues while the trigger is disabled ----

void TurnActionController::EnableOnNewMove() {
  // Enabling the trigger and starting an action both lead here; a second subscription would count
  // each move twice.
  if (isSpent || !countingMoves.OwnsNothing()) return;
  Match3TurnDirector::OnNewMove.Subscribe(&countingMoves,
                                          [this](AbstractTile&, AbstractTile*) { HandleOnNewMove(); });
  if (Panel()) Panel()->UnblockTurnCount();
}

void TurnActionController::DisableOnNewMove() {
  countingMoves.EndAllOwned();
  if (Panel()) Panel()->BlockTurnCount();
}

void TurnActionController::StopCountingForGood() {
  isSpent = true;
  DisableOnNewMove();
}

void TurnActionController::HandleOnNewMove() {
  --countUntilNextMove;
  Match3Manager::Instance()->match3TurnDirector->LockMoveTurn(this, TurnStates::PreBasic, 0,
                                                              [this](Hold) { NewMove(); });
}

void TurnActionController::NewMove() {
  if (baseBehaviour->IsActing()) return;
  if (IsDue() && IsTriggerEnabled())
    ManageAction();
  else if (countUntilNextMove >= doActionAfterTurns)
    ShowTurns();  // the panel must not count the additional moves before the first turn
}

// ---- Scheduling turns ----

void TurnActionController::ManageAction() {
  // Adding instead of resetting keeps the moves made beyond the due one: at -1 with an interval of
  // 3, only 2 moves remain.
  countUntilNextMove += doActionAfterTurns;
  // The count is at least 1 here, so a limit of 0 isn't matched.
  if (++actionsLaunched == repeatActionInvokeMaxTimes) StopCountingForGood();
  AbstractActionController::ManageAction();
}

void TurnActionController::WhenTriggerEnabled() {
  EnableOnNewMove();
  if (IsDue()) delayedTurn = Start(DelayedManageAction(0));
}

void TurnActionController::HandleOnActionFinished() {
  ShowTurns();
  if (IsDue()) delayedTurn = Start(DelayedManageAction(1));
}

Routine TurnActionController::DelayedManageAction(float delay) {
  co_await Seconds(delay);
  // The state may have changed during the delay. IsDue can't be used, because delayedTurn is still
  // running here and would make it false.
  if (IsTriggerEnabled() && !isSpent && countUntilNextMove < 1) ManageAction();
}

// ---- Counter ----

std::optional<DestroyTilesPair> TurnActionController::GetTilePairIfExists() const {
  return characterBehaviour->destroyTilesCondition->tilePair;
}

void TurnActionController::SetUpCounter(UICounterPanelConfigurator& configurator) const {
  AbstractActionController::SetUpCounter(configurator);
  if (configurator.uiCounterPanelData.isTurnPanel.value_or(true)) configurator.CountTurns(doActionAfterTurns);
}

void TurnActionController::ShowTurns() const {
  if (!Panel() || !Panel()->Data().CountsTurns()) return;
  if (IsDone()) return Panel()->FinishPanelUI();
  Panel()->ResetUI();
  // With an interval of 3, a countdown of 1 shows 2 moves made; a countdown of 5 gives -2, which
  // is clamped to 0.
  Panel()->SetCurrentTurns(std::clamp(doActionAfterTurns - countUntilNextMove, 0, doActionAfterTurns));
}

void TurnActionController::ResetCounterData() {
  AbstractActionController::ResetCounterData();
  // The additional moves before the first turn aren't restored.
  countUntilNextMove = doActionAfterTurns;
}

}  // namespace qv
