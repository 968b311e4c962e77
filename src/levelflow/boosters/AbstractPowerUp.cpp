/*
 * Runs the life of a booster button from press to completion. A press goes through
 * PressPowerUpButton and TogglePowerUp to ActivatePowerUp, which records the booster in the shared
 * usingPUP, holds back swaps and hints, and starts the action. The action reports back through
 * OnActionComplete, which deselects the booster and, if the effect wasn't cancelled, launches it.
 * Presses, a checked win and the locking events can end the selection earlier through Cancel, but
 * not once the action is under way.
 */
#include "levelflow/boosters/AbstractPowerUp.h"

#include "app/PlayerSave.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/LevelHolds.h"
#include "economy/belongings/ItemController.h"
#include "economy/payments/PaymentsManager.h"
#include "engine/collecting/SpecificTileSpawnerController.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/boosters/AbstractPowerUpAction.h"
#include "levelflow/boosters/ButtonGraphicSwaper.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "platform/object/World.h"

namespace qv {

void AbstractPowerUp::Describe(ClassDescription& is) {
  is.Field("powerUpKey", &AbstractPowerUp::powerUpKey);
  is.Field("powerUpActionPrefab", &AbstractPowerUp::powerUpActionPrefab);
  is.Field("icon", &AbstractPowerUp::icon);
  is.Field("usesText", &AbstractPowerUp::usesText, is.FROM_TREE);
  is.Field("button", &AbstractPowerUp::button, is.FROM_OBJECT);
  is.Field("buttonGraphicSwaper", &AbstractPowerUp::buttonGraphicSwaper, is.FROM_OBJECT);
  is.Method("PressPowerUpButton", &AbstractPowerUp::PressPowerUpButton);
}

void AbstractPowerUp::InitComponent() {
  // The action doubles as the marker for the first call, so the events below are subscribed to
  // only once.
  if (!powerUpActionInst) {
    powerUpActionInst = GetWorld().Instantiate(*powerUpActionPrefab, &Object());
    powerUpActionInst->Object().pace = Pace::GAME;
    powerUpActionInst->OnActionComplete.Subscribe(this, &AbstractPowerUp::HandleOnActionComplete);
    powerUpActionInst->OnManualPartEnded.Subscribe(this, [this] { OnPowerUpManualPartEnded(*this); });
    // Three events lock the booster, and only OnLoseConditionReachedSolved unlocks it again.
    Match3Logic::OnLoseConditionReached.Subscribe(this, &AbstractPowerUp::Lock);
    Match3Logic::OnLoseConditionReachedSolved.Subscribe(this, [this] { isTempLocked = false; });
    Match3Logic::OnTryToWinGame.Subscribe(this, &AbstractPowerUp::Lock);
    Match3Logic::OnFreeFall.Subscribe(this, &AbstractPowerUp::Lock);
  }
  CheckPowerUpStatus();
  UpdateUses();
}

// ---- Number of uses ----

bool AbstractPowerUp::IsOwned() const {
  // The save is checked first, so the item controller isn't asked before a save is loaded.
  return PlayerSave::IsLoaded() && QVManager::Instance()->itemController->ExistsPowerUp(powerUpKey);
}

void AbstractPowerUp::CheckPowerUpStatus() {
  // Keeps the highlight while the booster is selected. DeactivatePowerUp calls this again after
  // clearing usingPUP.
  if (IsSelected()) return;
  if (!IsOwned())
    buttonGraphicSwaper->SetLockedSprite();
  else if (HasUsesLeft())
    buttonGraphicSwaper->SetNormalSprite();
  else
    buttonGraphicSwaper->SetDisableSprite();
}

void AbstractPowerUp::CantSelectPowerUp() const {
  if (PaymentsManager* store = PaymentsManager::Current()) store->ShowVirtualStore(powerUpKey);
}

// ---- Selection ----

// Returns whether a board is being played. This isn't the case before a board has started, between two
// boards, during a reshuffle and after a win.
bool AbstractPowerUp::IsBoardInPlay() {
  if (!Match3Manager::IsInstanceValid()) return false;
  const Match3Manager& engine = *Match3Manager::Instance();
  // A board without a lose condition still counts as being in play.
  return engine.logic && engine.logic->IsPlaying() && !engine.IsBoardReshuffling() &&
         !(engine.LoseCondition() && engine.LoseCondition()->IsWon());
}

void AbstractPowerUp::PressPowerUpButton() {
  // A selected booster can be deselected even when the board isn't in play, for example during a
  // reshuffle. Only selecting needs a board in play.
  if (!isTempLocked && isPowerUpsInputEnabled && (IsSelected() || IsBoardInPlay())) TogglePowerUp();
}

void AbstractPowerUp::TogglePowerUp() {
  if (!powerUpActionInst) return;
  // The selected booster may be another one. Cancel then does nothing, so the other booster stays
  // selected and this press has no effect.
  if (usingPUP) return Cancel();
  ActivatePowerUp();
  OnSelectedPowerUp(*this);
}

void AbstractPowerUp::Cancel() {
  if (IsSelected() && !powerUpActionInst->IsUnderWay()) DeactivatePowerUp();
}

void AbstractPowerUp::Lock() {
  isTempLocked = true;
  Cancel();
}

void AbstractPowerUp::ActivatePowerUp() {
  // Must come before Activate. An action such as PowerUpMoreMoves completes inside that call, and
  // HandleOnActionComplete ignores boosters that aren't selected.
  usingPUP = this;
  noSwaps = Hold(LevelHolds::tileInput, this);
  noHints = Hold(LevelHolds::hints, this);
  if (AbstractWinCondition* goals = Match3Manager::Instance()->WinConditions())
    boardWon = goals->OnWinChecked.Subscribe(this, &AbstractPowerUp::Cancel);
  buttonGraphicSwaper->SetHighlightSprite();
  powerUpActionInst->Activate();
}

void AbstractPowerUp::DeactivatePowerUp() {
  // Cleared first, because CheckPowerUpStatus would otherwise return early and leave the button
  // highlighted.
  usingPUP = nullptr;
  noSwaps.Release();
  noHints.Release();
  boardWon.End();
  CheckPowerUpStatus();
  powerUpActionInst->Deactivate();
  OnCancelPowerUp(*this);
}

// ---- Completion ----

void AbstractPowerUp::HandleOnActionComplete() {
  if (!IsSelected()) return;
  DeactivatePowerUp();
  // The flag is still valid after DeactivatePowerUp, as the actions reset it in Activate and not
  // in Deactivate.
  if (!powerUpActionInst->wasDestroyEffectCanceled) LaunchedPowerUp();
}

void AbstractPowerUp::LaunchedPowerUp() {
  UpdateUses();
  Match3Manager& engine = *Match3Manager::Instance();
  engine.logic->TryCheckStableBoard();
  // Some spawners add tiles every few moves. Count the booster as a move for them.
  for (auto* spawner : GetWorld().FindAll<SpecificTileSpawnerController>())
    if (spawner->IsEnabled()) spawner->NewMove();
  OnLaunchedPowerUp(*this);
}

}  // namespace qv
