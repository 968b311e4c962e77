/*
 * Runs scripted tutorials, from holding back the start of a board to giving it back. LoadTutorial
 * registers the launch with the game flow, LaunchTutorial takes the reshuffle hold and subscribes
 * to the window events, and Run plays the subclass's LogicChain, then an optional closing message,
 * then FinishTutorial. Two counters of opened and closed popups connect the window events to the
 * waiting routines. TutorialInfo and TutorialPowerUp supply a LogicChain that shows a message and
 * closes it after a time or after a booster has been launched.
 */
#include "tutorials/scripted/AbstractTutorial.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "core/LevelHolds.h"
#include "core/texts/Localization.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/QVGame.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/describe/Describe.h"
#include "platform/touch/Box.h"

namespace qv {

void AbstractTutorial::Describe(ClassDescription& is) {
  is.Field("launchOnStart", &AbstractTutorial::launchOnStart);
  is.Field("manageInputEnable", &AbstractTutorial::manageInputEnable);
  is.Field("informativePopUpText", &AbstractTutorial::informativePopUpText);
  is.Field("secInformativePopUpText", &AbstractTutorial::secInformativePopUpText);
  is.Field("hasSecondTutorialPopUp", &AbstractTutorial::hasSecondTutorialPopUp);
  is.Field("endTutorialPopUpText", &AbstractTutorial::endTutorialPopUpText);
}

// ---- Running ----

void AbstractTutorial::LoadTutorial() {
  if (!launchOnStart) return;
  heldBoard = Match3Manager::Instance()->ActiveBoard()->levelPosition;
  // The result is true only if the tutorial no longer exists, since nobody would then report its
  // end. Otherwise FinishTutorial does so with FinishActionSpecified.
  const auto launch = [tutorial = Ref<AbstractTutorial>(this)] {
    if (tutorial) tutorial->LaunchTutorial();
    return !tutorial;
  };
  QVGame::Instance()->Logic->AddActionSpecified(ActionMoments::AfterStartGame, launch, heldBoard);
}

void AbstractTutorial::LaunchTutorial() {
  noReshuffle = Hold(LevelHolds::reshuffle, this);
  // heldBoard is set only by LoadTutorial, so a tutorial launched directly leaves the player's
  // swapping as it is.
  if (manageInputEnable && heldBoard >= 0) QVGame::Instance()->Logic->LetPlayerSwap(true);
  // Subscribe before Run starts, so that no event of the first popup is missed.
  if (WindowManager* windows = WindowManager::Current()) FollowPopUps(*windows);
  Start(Run());
}

Routine AbstractTutorial::Run() {
  co_await LogicChain();
  // The closing message follows only if LogicChain opened a popup; a tutorial that gave up early
  // ends silently. Both loops wait for the popup to close, first the chain's own and then the
  // closing one.
  if (hasSecondTutorialPopUp && popUpsOpened > 0) {
    while (popUpsClosed < popUpsOpened) co_await NextFrame();
    OpenPopUp(WindowViewConfiguration::With(Localization::Get(endTutorialPopUpText)));
    while (popUpsClosed < popUpsOpened) co_await NextFrame();
  }
  FinishTutorial();
}

// Only tutorials that delay the start of the board change whether the player can swap tiles, so only they
// have to restore it.
void AbstractTutorial::FinishTutorial() {
  isOver = true;
  noReshuffle.Release();
  if (heldBoard < 0) return;
  GameFlowLogic& flow = *QVGame::Instance()->Logic;
  if (manageInputEnable) flow.LetPlayerSwap(false);
  // Resetting heldBoard to -1 makes a second call return early. For board 3, the flow is told 3
  // once.
  flow.FinishActionSpecified(ActionMoments::AfterStartGame, std::exchange(heldBoard, -1));
}

// ---- Popups ----

void AbstractTutorial::FollowPopUps(WindowManager& windows) {
  // Only count this popup's own event. It may be covered by another popup, such as the pause menu, and stays
  // open when that closes.
  windows.OnWindowPreHide.Subscribe(this, [this](Window& window, bool) {
    // Set to the number opened rather than counted up, so a repeated event can't push the count
    // past it.
    if (window.Id() == WindowId::TutorialPopup) popUpsClosed = popUpsOpened;
  });
  windows.OnWindowAnimationEnd.Subscribe(this, [this](Window& window, GUIAnimationContext animation) {
    // A popup counts as closed when it starts to hide, but as gone only when its exit animation
    // has ended.
    if (window.Id() != WindowId::TutorialPopup || animation != GUIAnimationContext::Exit) return;
    hasPopUpGone = true;
    WhenPopUpGone();
  });
}

void AbstractTutorial::LaunchInformativePopUp(bool hasContinueButton, bool darkensPowerUps) {
  // The order must match the parameter indices of TutorialViewConfigurator: text 0, note 1,
  // continue button 2, dark background 3. The pointing hand at index 4 is left out and so stays
  // off.
  OpenPopUp(WindowViewConfiguration::With(Localization::GetOptional(informativePopUpText),
                                          Localization::GetOptional(secInformativePopUpText),
                                          hasContinueButton, darkensPowerUps));
}

void AbstractTutorial::OpenPopUp(WindowViewConfiguration configuration) {
  // Without a window manager nothing is counted as opened, so the loops in Run don't wait for a
  // popup that can't close.
  if (!WindowManager::Current()) return;
  ++popUpsOpened;
  WindowManager::Current()->NavigateTo(WindowId::TutorialPopup, std::move(configuration), ExecuteWhenReady);
}

// Closes the popup. If it isn't open yet, ExecuteWhenReady queues this request behind the one that opens it.
void AbstractTutorial::ClosePopUp() {
  if (popUpsClosed < popUpsOpened && WindowManager::Current())
    WindowManager::Current()->ClosePopup(WindowId::TutorialPopup, ExecuteWhenReady);
}

// ---- Locks ----

void AbstractTutorial::LockTile(AbstractTile& tile, bool mayBeMatched) {
  using enum TileAbility;
  // Remember the tile only if its collider was on. UnLockBoard then doesn't switch on a collider
  // that was already off before the lock.
  const bool takesFingers = tile.Collider() && tile.Collider()->IsEnabled();
  if (takesFingers) tile.Collider()->SetEnabled(false);
  originalLockedTiles.push_back(
      {takesFingers ? &tile : nullptr,
       mayBeMatched ? TileLock(tile, {BE_MOVED}, this) : TileLock(tile, {BE_MOVED, BE_MATCHED}, this)});
}

void AbstractTutorial::UnLockBoard() {
  // The member is emptied at once, while the old entries live until the loop ends. Their locks are
  // thus gone before the board check is requested.
  for (const OriginalLockedTileValues& locked : std::exchange(originalLockedTiles, {}))
    if (locked.tile) locked.tile->ActivateCollider();
  // Tiles that formed a line while they were locked have not been matched yet, so check the board.
  Match3Manager::Instance()->BoardNeedsCheck();
}

// ---- TutorialInfo ----

void TutorialInfo::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorial>();
  is.Named("TutorialInfo");
  is.Field("autoCloseTime", &TutorialInfo::autoCloseTime);
  is.Field("lockBoardOnEntry", &TutorialInfo::lockBoardOnEntry);
  is.Field("unlockBoardOnExit", &TutorialInfo::unlockBoardOnExit);
}

Routine TutorialInfo::LogicChain() {
  if (lockBoardOnEntry && WindowManager::Current())
    for (AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard()) LockTile(*tile, false);
  LaunchInformativePopUp(true);
  // The chain ends while the popup is still open. Without a closing message, FinishTutorial then
  // runs right away, and the unlocking is left to WhenPopUpGone.
  if (autoCloseTime <= 0) co_return;
  // The full time passes even if the player closes the popup earlier; ClosePopUp then does
  // nothing.
  co_await Seconds(autoCloseTime);
  ClosePopUp();
}

void TutorialInfo::WhenPopUpGone() {
  // With a closing message this runs for both popups, and the second time there are no locked
  // tiles left.
  if (unlockBoardOnExit) UnLockBoard();
}

// ---- TutorialPowerUp ----

void TutorialPowerUp::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorial>();
  is.Named("TutorialPowerUp");
}

Routine TutorialPowerUp::LogicChain() {
  // This also holds if the level has no boosters at all. No popup is opened, so IsFinished becomes
  // true as soon as the tutorial is over.
  if (std::ranges::none_of(GetWorld().FindAll<AbstractPowerUp>(), &AbstractPowerUp::HasUsesLeft))
    co_return LogWarning("The tutorial {} needs a booster, but the player has none", Object().name);
  LaunchInformativePopUp(true, true);
  // The routine keeps waiting after the player closes the popup, although IsFinished already lets
  // the next tutorial start.
  co_await AbstractPowerUp::OnLaunchedPowerUp;
  ClosePopUp();
}

}  // namespace qv
