/*
 * Implements the tutorial steps for boosters: giving them to the player, switching their buttons,
 * and waiting until one is pressed or used. A typical path first waits in a "pushed" step, which
 * keeps the toolbox open, and then in a "use" step, which opens the target cells and shows the
 * hand. The steps share the static state of AbstractPowerUp: usingPUP is the selected booster, and
 * isPowerUpsInputEnabled decides whether waiting makes sense. The use steps need a selected
 * booster and end early without one.
 */
#include "tutorials/levelitems/PowerUpItems.h"

#include <algorithm>
#include <functional>

#include "app/QVManager.h"
#include "economy/belongings/ItemController.h"
#include "effects/boosters/LinkAndDestroyEffect.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "screens/level/boosters/CommonPowerUp.h"
#include "screens/level/boosters/PowerUpPanel.h"
#include "screens/level/hud/GameUiController.h"
#include "tutorials/board/LinkAndDestroyTutorialHelper.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/board/TutorialGameUIController.h"

namespace qv {

namespace {

void OpenPowerUps() {
  if (const GameUiController* hud = GameUiController::Current()) hud->OpenPowerUps();
}

// Waits one frame, so the code that is closing the toolbox can finish before it is opened again.
Routine OpenPowerUpsAgain(Owner& meanwhile) {
  co_await NextFrame();
  // If the step has ended during that frame, its subscriptions are gone and the toolbox stays
  // closed. This is how pressing a booster differs from merely closing the toolbox.
  if (!meanwhile.OwnsNothing()) OpenPowerUps();
}

// Opens the toolbox, which contains the booster that the hand points at, and reopens it whenever the player
// closes it. This stops when the subscriptions of `meanwhile` end, so the toolbox can close once the player
// has pressed the booster.
void KeepPowerUpsOpen(Component& tutorial, Owner& meanwhile) {
  // The controller isn't tested here, because Begin only starts a Play coroutine when there is
  // one. Call this function only from there.
  TutorialBoardController::Current()->UnlockInput();  // the item's group may have locked the buttons
  OpenPowerUps();
  // The lambda outlives this function, but both references lead to the step and its own
  // whilePlaying, which also owns the subscription.
  PowerUpsUiButton::OnHidePowerUps.Subscribe(&meanwhile,
                                             [&] { tutorial.Start(OpenPowerUpsAgain(meanwhile)); });
}

// Tells a step whether waiting for a press can succeed. Without this test, the tutorial would hang
// if all boosters were used up or locked.
bool CanPressAnyPowerUp(const std::string& tutorial) {
  // Both conditions must hold for the same booster. One without uses and another with a locked
  // button don't add up to one that can be pressed.
  const auto isReady = [](const AbstractPowerUp* booster) {
    return booster->HasUsesLeft() && booster->button->interactable;
  };
  const bool can = AbstractPowerUp::isPowerUpsInputEnabled &&
                   std::ranges::any_of(World::Current().FindAll<AbstractPowerUp>(), isReady);
  if (!can) LogWarning("The tutorial {} waits for a booster, but none can be pressed", tutorial);
  return can;
}

// Does nothing if there is no TutorialGameUIController.
void SwitchPowerUpButtons(bool on) {
  if (auto* buttons = TutorialGameUIController::Current())
    on ? buttons->ActivateAllPowerUps() : buttons->DeactivateAllPowerUps();
}

void ShowPowerUpCancelButton(bool on) {
  if (const GameUiController* hud = GameUiController::Current())
    on ? hud->ShowPowerUpCancelButton() : hud->HidePowerUpCancelButton();
}

}  // namespace

// ---- Number of boosters ----

void SetPowerUpAmountTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("SetPowerUpAmountTutorialItem");
  is.Field("powerUpName", &SetPowerUpAmountTutorialItem::powerUpName);
  is.Field("amount", &SetPowerUpAmountTutorialItem::amount);
  is.Field("incremental", &SetPowerUpAmountTutorialItem::incremental);
}

// Gives the player boosters and saves the game. An empty name or an amount below 1 ends it at
// once, so it can't be used to take boosters away.
Routine SetPowerUpAmountTutorialItem::Give() {
  if (powerUpName.empty() || amount < 1) co_return;
  while (!QVManager::IsReady()) co_await NextFrame();

  ItemController& stock = *QVManager::Instance()->itemController;
  // NewPowerUp returns false if it added nothing, and then the existing entry is changed. With 2
  // in stock and an amount of 3, `incremental` leads to 5, otherwise the number is set to 3.
  if (!stock.NewPowerUp(powerUpName, amount))
    incremental ? stock.IncrementUsesOfPowerUp(powerUpName, amount) : stock.SetPowerUp(powerUpName, amount);
  // Saved after the stock has changed, so the saved game contains the new number.
  QVManager::Instance()->SaveGame(false);
  // Update the HUD if there is one. A HUD that is created later reads the new number itself.
  if (const GameUiController* hud = GameUiController::Current()) hud->CheckPowerUpStatus();
}

// ---- Booster buttons ----

void PowerUpButtonTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Field("powerUp", &PowerUpButtonTutorialItem::powerUp);
}

void ActivatePowerUpTutorialItem::Describe(ClassDescription& is) {
  is.Extends<PowerUpButtonTutorialItem>();
  is.Named("ActivatePowerUpTutorialItem");
  is.Field("force", &ActivatePowerUpTutorialItem::force);
  is.Field("animate", &ActivatePowerUpTutorialItem::animate);
}

Routine ActivatePowerUpTutorialItem::Play(TutorialBoardController&) {
  const GameUiController* hud = GameUiController::Current();
  // Tested before anything is opened. Without a HUD there is nothing to search, so the step goes
  // on, and OpenPowerUps does nothing.
  if (hud && !hud->GetPowerUpGameObject(PowerUpIndex())) co_return GiveUp("booster not found");
  // The toolbox contains the button, so it is opened before the button is activated.
  OpenPowerUps();
  if (auto* buttons = TutorialGameUIController::Current())
    buttons->ActivatePowerUp(PowerUpIndex(), animate, force);
}

void LockPowerUpTutorialItem::Describe(ClassDescription& is) {
  is.Extends<PowerUpButtonTutorialItem>();
  is.Named("LockPowerUpTutorialItem");
  is.Field("deactivateAllPowerUps", &LockPowerUpTutorialItem::deactivateAllPowerUps);
}

Routine LockPowerUpTutorialItem::Play(TutorialBoardController&) {
  // The flag takes precedence, and powerUp is then ignored.
  if (deactivateAllPowerUps) co_return SwitchPowerUpButtons(false);
  if (auto* buttons = TutorialGameUIController::Current()) buttons->DeactivatePowerUp(PowerUpIndex());
}

void PowerUpDeactivateInfiniteModeTutorialItem::Describe(ClassDescription& is) {
  is.Extends<PowerUpButtonTutorialItem>();
  is.Named("PowerUpDeactivateInfiniteModeTutorialItem");
}

Routine PowerUpDeactivateInfiniteModeTutorialItem::Play(TutorialBoardController&) {
  GameUiController* hud = GameUiController::Current();
  // A missing HUD and a missing button both give null here, so one test covers both. After it, hud
  // is known to be valid as well.
  const SceneObject* button = hud ? hud->GetPowerUpGameObject(PowerUpIndex()) : nullptr;
  if (!button) co_return GiveUp("booster not found");
  // A button without a CommonPowerUp has no infinite mode to end, but its glow is still stopped
  // below.
  if (auto* booster = button->Find<CommonPowerUp>()) booster->DeactivateInfiniteMode();
  hud->StopPowerUpGlowAnimation(PowerUpIndex());
}

void PowerUpsInputLockItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("PowerUpsInputLockItem");
}

Routine PowerUpsInputLockItem::Play(TutorialBoardController&) {
  if (GameUiController* hud = GameUiController::Current()) hud->DisablePowerUpsInput();
  // There is nothing to wait for, but without this statement the function wouldn't be a coroutine.
  co_return;
}

void PowerUpsInputUnlockItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("PowerUpsInputUnlockItem");
}

Routine PowerUpsInputUnlockItem::Play(TutorialBoardController&) {
  if (GameUiController* hud = GameUiController::Current()) hud->EnablePowerUpsInput();
  co_return;
}

void FinishTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("FinishTutorialItem");
}

// Turns the booster buttons back on, which reverses the SwitchPowerUpButtons(false) of steps such
// as LockPowerUpTutorialItem.
Routine FinishTutorialItem::Play(TutorialBoardController&) { co_return SwitchPowerUpButtons(true); }

// ---- Waiting for a booster button ----

void PowerUpPushedTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("PowerUpPushedTutorialItem");
  is.Field("stopParent", &PowerUpPushedTutorialItem::stopParent);
  is.Field("hideCancelButton", &PowerUpPushedTutorialItem::hideCancelButton);
}

Routine PowerUpPushedTutorialItem::Play(TutorialBoardController&) {
  KeepPowerUpsOpen(*this, whilePlaying);
  // Asked after KeepPowerUpsOpen, which unlocks the input; before that, a usable button could
  // still count as locked. The answer is kept, because pressing a booster can change it.
  const bool isWorthWaiting = CanPressAnyPowerUp(ItemId);
  // If no booster can be pressed, the step lets one frame pass and then finishes as usual, so the
  // tutorial doesn't get stuck.
  if (isWorthWaiting)
    co_await AbstractPowerUp::OnSelectedPowerUp;
  else
    co_await NextFrame();

  // After the short wait there may be no selected booster, and then the cancel button is left
  // alone.
  if (hideCancelButton && AbstractPowerUp::usingPUP) ShowPowerUpCancelButton(false);
  // The step's object may have no parent, or the parent may carry no tutorial item. In both cases
  // there is nothing to stop.
  auto* parent = Object().Parent() ? Object().Parent()->Find<AbstractTutorialItem>() : nullptr;
  if (stopParent && parent) parent->StopTutorial();
}

void CommonPowerUpPushedTutorialItem::Describe(ClassDescription& is) {
  using Item = CommonPowerUpPushedTutorialItem;
  is.Extends<AbstractTutorialItem>();
  is.Named("CommonPowerUpPushedTutorialItem");
  is.Field("stopFullTutorial", &Item::stopFullTutorial);
  is.Field("hideCancelButton", &Item::hideCancelButton);
  is.Field("deactivateAllPowerUpAfterUse", &Item::deactivateAllPowerUpAfterUse);
}

// Works like PowerUpPushedTutorialItem, but waits for a CommonPowerUp to be toggled and can stop
// the whole tutorial instead of just the parent item.
Routine CommonPowerUpPushedTutorialItem::Play(TutorialBoardController&) {
  KeepPowerUpsOpen(*this, whilePlaying);
  const bool isWorthWaiting = CanPressAnyPowerUp(ItemId);
  if (isWorthWaiting)
    co_await CommonPowerUp::OnCommonPowerUpToggled;
  else
    co_await NextFrame();

  // Here the saved answer shows whether a toggle really happened. If the wait was skipped, the
  // cancel button stays as it was.
  if (hideCancelButton && isWorthWaiting) ShowPowerUpCancelButton(false);
  if (stopFullTutorial) StopAllGroup();
}

// Placed in Release so that the buttons are also switched off if the step is stopped before a
// booster was pressed.
void CommonPowerUpPushedTutorialItem::Release(TutorialBoardController&) {
  if (deactivateAllPowerUpAfterUse) SwitchPowerUpButtons(false);
}

// ---- Using a booster ----

void PowerUpUseTutorialItem::Describe(ClassDescription& is) {
  using Item = PowerUpUseTutorialItem;
  is.Extends<AbstractTutorialItem>();
  is.Named("PowerUpUseTutorialItem");
  is.Field("tiles", &Item::tiles);
  is.Field("showCancelButtonAfterUse", &Item::showCancelButtonAfterUse);
  is.Field("handAnimationSpeed", &Item::handAnimationSpeed);
  is.Field("deactivateAllPowerUpAfterUse", &Item::deactivateAllPowerUpAfterUse);
}

// Prepares the board for using the selected booster. Returns false, with a warning in the log, if
// there is no tile to use it on or no booster selected; the board is then left unchanged.
bool PowerUpUseTutorialItem::OpenCells(TutorialBoardController& board) {
  // Removes the cells without a tile from the member itself, so later code only sees cells that
  // can be used.
  std::erase_if(tiles, std::not_fn(TileOf));
  // Must come before the hand is launched, because front() needs at least one cell.
  if (tiles.empty()) {
    LogWarning("The tutorial {} uses a booster on tiles that this board does not have", ItemId);
    return false;
  }
  if (!AbstractPowerUp::usingPUP) {
    LogWarning("The tutorial {} uses a booster, but none is selected", ItemId);
    return false;
  }

  // Locks the whole board and then opens just the target cells. The other order would lock them
  // again.
  board.LockTilesLayer(false, false);
  board.UnlockTiles(tiles);
  // Of three cells with one tile missing, two remain and the hand moves along them. If only one
  // remains, the hand points at that cell.
  if (tiles.size() > 1)
    board.LaunchWayHelperHand(tiles, handAnimationSpeed);
  else
    board.LaunchSingleHelperHand(tiles.front());
  return true;
}

Routine PowerUpUseTutorialItem::Play(TutorialBoardController& board) {
  if (!OpenCells(board)) co_return;
  // Hide the dark overlay while the booster's effect is playing.
  AbstractPowerUp::OnPowerUpManualPartEnded.Subscribe(&whilePlaying, [&board](AbstractPowerUp&) {
    // The player has done their part by now, so the hand is no longer needed. The step itself goes
    // on until OnCancelPowerUp.
    board.StopHelperHand();
    board.UnLockBackground(false);
  });
  co_await AbstractPowerUp::OnCancelPowerUp;
}

// Also runs when OpenCells has failed, so a step that couldn't start still unlocks the board and
// stops the rest of the tutorial.
void PowerUpUseTutorialItem::Release(TutorialBoardController& board) {
  board.UnLockBoard();
  StopAllGroup();
  if (showCancelButtonAfterUse) ShowPowerUpCancelButton(true);
  if (deactivateAllPowerUpAfterUse) SwitchPowerUpButtons(false);
}

void BrivoPowerUpUseTutorialItem::Describe(ClassDescription& is) {
  is.Extends<PowerUpUseTutorialItem>();
  is.Named("BrivoPowerUpUseTutorialItem");
}

Routine BrivoPowerUpUseTutorialItem::Play(TutorialBoardController& board) {
  // The player can't draw a chain with a gap, so skip the step if any of the cells has no tile.
  if (!std::ranges::all_of(tiles, TileOf)) tiles.clear();
  // For a chain with a gap, the list has just been cleared, so OpenCells logs the warning and
  // returns false.
  if (!OpenCells(board)) co_return;
  // All cells have a tile at this point, so OpenCells has removed none and the size is the full
  // length of the chain.
  board.ActivateLinkAndDestroyTutorialHelper(static_cast<int>(tiles.size()));
  // Registered before the wait, so cancelling the booster ends the step even if the chain is never
  // launched.
  FinishOn(AbstractPowerUp::OnCancelPowerUp);
  co_await LinkAndDestroyEffect::OnLaunchedDestructionAnimation;
}

void BrivoPowerUpUseTutorialItem::Release(TutorialBoardController& board) {
  // The helper can be null, for example if Play ended before activating it.
  if (board.linkAndDestroyTutorialHelper) board.linkAndDestroyTutorialHelper->DeactivateTutorialHelper();
  // The base version is called explicitly, because this override would otherwise skip unlocking
  // the board and stopping the tutorial.
  PowerUpUseTutorialItem::Release(board);
}

void LockBrivoPowerUpTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("LockBrivoPowerUpTutorialItem");
}

Routine LockBrivoPowerUpTutorialItem::Play(TutorialBoardController& board) {
  // Uses the same helper as BrivoPowerUpUseTutorialItem, but with the fixed number 1 instead of
  // the length of a chain. Play doesn't wait, so the step ends while the helper is still active.
  co_return board.ActivateLinkAndDestroyTutorialHelper(1);
}

}  // namespace qv
