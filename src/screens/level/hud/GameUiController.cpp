/*
 * Connects the level's events to the interface and its popups. WhenCreated and WhenStarted fit the
 * canvas and open the main window; InitComponent then registers actions with the level's flow,
 * subscribes to its events and sets isReady, which pausing depends on. After that the class mostly
 * reacts: a new board refreshes goals, moves and score, and the end of a level leads to an offer
 * of moves or to the win popup. haveWon and alreadyShowingEndPanel are shared by these handlers,
 * and decide whether an end popup may still open.
 */
#include "screens/level/hud/GameUiController.h"

#include "app/PlayerSave.h"
#include "app/device/SaveRetry.h"
#include "app/scenes/LoadingScreen.h"
#include "audio/libraries/PlaceAudioLibraries.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/objects/AnimatorObserver.h"
#include "data/BlackBoard.h"
#include "economy/belongings/ItemController.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "engine/flow/Match3Logic.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "levelflow/pipes/PipeCounterController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Label.h"
#include "platform/screen/Screen.h"
#include "screens/dialogs/DialogPopup.h"
#include "screens/level/goals/GoalArea.h"
#include "screens/level/hud/GameUIScoreGamoObject.h"
#include "screens/level/hud/InBoardMessageController.h"
#include "screens/level/hud/MovesCounter.h"
#include "screens/level/popups/LevelExits.h"
#include "screens/level/popups/OutOfMovesPopups.h"
#include "ui/layout/WideRect.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void GameUiController::Describe(ClassDescription& is) {
  is.Named("GameUiController");
  is.Field("upperCanvas", &GameUiController::upperCanvas);
  is.Field("bottomContainer", &GameUiController::bottomContainer);
  is.Field("pausebuttonContainer", &GameUiController::pausebuttonContainer);
  is.Field("fastForward", &GameUiController::fastForward);
  is.Field("levelText", &GameUiController::levelText);
  is.Field("expertMark", &GameUiController::expertMark);
  is.Field("turnsIndicator", &GameUiController::turnsIndicator, is.FROM_TREE);
  is.Field("goals", &GameUiController::goals, is.FROM_TREE);
  is.Field("goalScore", &GameUiController::goalScore, is.FROM_TREE);
  is.Field("inBoardMessageController", &GameUiController::inBoardMessageController);
  is.Field("powerUpsGameObjects", &GameUiController::powerUpsGameObjects);
  is.Field("powerUpsCancelButton", &GameUiController::powerUpsCancelButton);
  is.Field("gameUiAnimator", &GameUiController::gameUiAnimator, is.FROM_OBJECT);
  is.Field("uiAnimatorObserver", &GameUiController::uiAnimatorObserver, is.FROM_OBJECT);
  is.Field("animatorIdleState", &GameUiController::animatorIdleState);
  is.Field("audioLibrary", &GameUiController::audioLibrary, is.FROM_OBJECT);
  is.Field("timeToShowSoftLose", &GameUiController::timeToShowSoftLose);
  is.Method("TogglePausePanel", &GameUiController::TogglePausePanel);
}

GameUiController* GameUiController::Current() {
  // The cast gives null if the level uses another kind of interface.
  return QVGame::IsInstanceValid() ? dynamic_cast<GameUiController*>(QVGame::Instance()->UI()) : nullptr;
}

Camera& GameUiController::UiCamera() const { return Object().Find<Canvas>()->ViewedBy(); }

// ---- Initialisation ----

void GameUiController::WhenCreated() {
  Screen::Main().onResized.Subscribe(this, [this](ivec2 pixels) { FitCanvas(pixels); });
  // The event reports later changes, so the present size is applied here.
  FitCanvas(Screen::Main().Size());
  // Without the observer, the end of the entry animation can't be noticed, and OnGameUIPanelShowed
  // isn't called from here.
  if (!uiAnimatorObserver) return LogError("[GameUiController] - Awake: Unable to get the AnimatorObserver");
  firstEntry = uiAnimatorObserver->OnStateChange.Subscribe(this, [this](const std::string& state) {
    if (state != animatorIdleState) return;
    // Ends the subscription before reporting, so that a later return to the idle state doesn't
    // report the entry again.
    firstEntry.End();
    OnGameUIPanelShowed();
  });
}

void GameUiController::WhenStarted() {
  if (WindowManager::Current())
    WindowManager::Current()->NavigateTo(WindowId::GameMain);
  else
    WindowManager::Instance()->Init(WindowId::GameMain, {0, 10000, 0});
  // Set before the call below, so that whatever it reaches already finds IsInitialized() true.
  initialized = true;
  OnGameUiLoaded();
}

// On wide screens, scales the counters to fill the space beside the board. They don't get larger than at
// 16:9, because a character may stand below them.
void GameUiController::FitCanvas(vec2 pixels) const {
  constexpr float PORTRAIT_HEIGHT = 960, COUNTERS_WIDTH = 240;
  // Capping the room at its 16:9 value puts a lower limit on the reference height, and so an upper
  // limit on the scale. For example, a room of 0.4 gives a height of 240 / 0.4 = 600, while 0.2
  // would give 1200 and is held at 960.
  const float room = std::min(WideRect::RoomBeside(pixels), WideRect::RoomBeside({16, 9}));
  Object().Find<Canvas>()->referenceSize.y =
      WideRect::HasRoomBeside(pixels) ? std::min(COUNTERS_WIDTH / room, PORTRAIT_HEIGHT) : PORTRAIT_HEIGHT;
}

void GameUiController::InitComponent() {
  // Leaves before anything is registered. isReady stays false, so MayPause refuses without
  // touching the absent logic.
  if (!Match3Manager::Instance()->logic) {
    LogError("[ERROR] No Match3Board found. This component will be disabled");
    return SetEnabled(false);
  }
  turnsPanelIsLocked = false;
  GameFlowLogic& flow = *QVGame::Instance()->Logic;
  flow.AddActionSpecified(ActionMoments::BeforeFreeFall, [this] { return ShowFinishPanelBeforeFreeFall(); });
  OfferMovesWhenTheyRunOut();
  Localize::Show(levelText, IsOpeningLevel() ? "level_opening" : "level", ShownLevelNumber());
  if (expertMark) expertMark->SetActive(BlackBoard::Instance()->difficulty == BlackBoard::Expert);
  FollowLevel();
  InitPowerUps();
  inBoardMessageController->InitComponent();
  if (flow.ShouldShowGameUINow(0)) DoShowGameUI(false);
  OnQVUiInitialized();
  // Comes last, so that neither the pause button nor a pause of the app can open the popup while
  // the interface is half set up.
  isReady = true;
}

void GameUiController::FollowLevel() {
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { ShowBoard(); });
  // Removes the goals of the finished board; ShowBoard fills the area again for the next one.
  Match3Logic::OnEndBoard.Subscribe(this, [this] { goals->ClearGoalFrames(); });
  Match3Logic::OnShowObjectivePanel.Subscribe(
      this, [] { WindowManager::Instance()->NavigateTo(WindowId::ObjectivePopup); });
  BoardShuffleController::OnBoardShuffleFailed.Subscribe(this, [] {
    WindowManager::Instance()->NavigateTo(
        WindowId::DialogPopup, WindowViewConfiguration::In(WindowContext::Dialog_NoPossibleMatchedFound));
  });
  VirtualPaymentsManager::OnMovesGranted.Subscribe(this, &GameUiController::UpdateTurnsAnimated);
  // While the badge is shown, the moves counter must not bounce.
  PipeCounterController::OnBadgeShown.Subscribe(this, [this](bool isShown) { turnsPanelIsLocked = isShown; });
  DialogPanelWindowLogic::OnRetryLevel.Subscribe(this, [] { RetryLevel(ResumeLevel); });

  Match3Logic::OnLoseConditionReached.Subscribe(this, &GameUiController::DeactivateAllPowerUps);
  Match3Logic::OnLoseConditionReachedSolved.Subscribe(this, [this] {
    // DelayedShowSoftLosePanel has set this flag. If it stayed set after the player got more
    // moves, a later win would be refused as a second end panel.
    alreadyShowingEndPanel = false;
    ActivateAllPowerUps();
  });
  // Makes HandleOnFreeFallFinished stop before the win popup.
  Match3Logic::OnLoseGame.Subscribe(this, [this] { haveWon = false; });
  Match3Logic::OnTryToWinGame.Subscribe(this, &GameUiController::DeactivateAllPowerUps);
  Match3Logic::OnWinGame.Subscribe(this, &GameUiController::HandleOnWinGame);
  // During the free fall the boosters give way to the hint about speeding it up.
  // HandleOnFreeFallFinished hides the hint again.
  Match3Logic::OnFreeFall.Subscribe(this, [this] {
    bottomContainer->SetActive(false);
    fastForward->SetActive(true);
  });
  Match3Logic::OnFreeFallFinished.Subscribe(this, &GameUiController::HandleOnFreeFallFinished);
}

// Updates the interface for a new board, which has its own goals and move limit.
void GameUiController::ShowBoard() {
  Match3Manager& engine = *Match3Manager::Instance();
  const std::vector<AbstractWinCondition*> ofBoard = engine.WinConditions()->GetWinConditions();
  // Replaces the goals of the previous board, so references from CurrentWinConditions() must not
  // be kept from one board to the next.
  currentWinConditions.assign(ofBoard.begin(), ofBoard.end());
  turnsIndicator->Follow(engine.LoseCondition());
  // The target may differ on this board even if the score hasn't changed, so don't wait for the
  // next score event.
  goalScore->UpdateScore();
  goals->MakeRoomFor(ofBoard);
  engine.LaunchOnLevelUIInitialized();
  goals->AddScoreGoals(ofBoard);
}

// ---- Showing and hiding ----

void GameUiController::DoShowGameUI(bool quickEntry) {
  // Clears an exit that is still pending, so that it can't follow this entry.
  gameUiAnimator->ResetTrigger("Exit");
  if (quickEntry)
    gameUiAnimator->Trigger("QuickEnter");
  else
    gameUiAnimator->Set("Enter", true);
}

void GameUiController::CancelShowGameUI(bool force) {
  // Undoes both ways in which DoShowGameUI can start the entry: the lasting "Enter" value and the
  // "QuickEnter" trigger.
  gameUiAnimator->Set("Enter", false);
  gameUiAnimator->ResetTrigger("QuickEnter");
  if (force) gameUiAnimator->Play("Out");
}

void GameUiController::DoHideGameUI() {
  // Withdraws the entry first, so that it can't bring the interface back after the exit.
  CancelShowGameUI(false);
  gameUiAnimator->Trigger("Exit");
}

void GameUiController::ShowScoreContainer(bool visible) { goalScore->SetScoreGOVisible(visible); }

// ---- Play ----

void GameUiController::UpdateTurnsAnimated(int turnsToAdd) {
  // After a win, added moves no longer refresh the counter.
  if (!haveWon) OnUiTurnsNeedRefresh(turnsToAdd);
}

// ---- Pause ----

bool GameUiController::MayPause() const { return isReady && Match3Manager::Instance()->logic->IsPlaying(); }

void GameUiController::TogglePausePanel() {
  WindowManager& windows = *WindowManager::Instance();
  // An open pause popup can be closed without asking MayPause. Opening one needs a level in play
  // and a window manager that is ready.
  if (windows.CurrentPopup() && windows.CurrentPopup()->Id() == WindowId::PausePopup)
    windows.ClosePopup(WindowId::PausePopup, ExecuteIfReady);
  else if (MayPause() && windows.IsReady())
    windows.NavigateTo(WindowId::PausePopup, WindowViewConfiguration::In(WindowContext::UI_Android));
}

void GameUiController::WhenPaused(bool paused) {
  // The check for a popup matters because TogglePausePanel also closes: without it, pausing the
  // app with the pause popup open would close that popup.
  if (paused && isReady && pausebuttonContainer && !WindowManager::Instance()->CurrentPopup())
    TogglePausePanel();
}

void GameUiController::SwitchPauseButton(bool on) const {
  if (auto* button = pausebuttonContainer ? pausebuttonContainer->Find<Button>() : nullptr)
    button->SetInteractable(on);
}

// ---- Out of moves ----

void GameUiController::OfferMovesWhenTheyRunOut() {
  QVGame::Instance()->Logic->AddActionSpecified(ActionMoments::LoseConditionReached, [this] {
    Start(DelayedShowSoftLosePanel());
    // False holds the flow until the player has answered the offer. Compare
    // ShowFinishPanelBeforeFreeFall, which returns true to let it go on.
    return false;
  });
}

Routine GameUiController::DelayedShowSoftLosePanel() {
  // Set before the delay, so that the end panel already counts as requested while the player waits
  // for it.
  alreadyShowingEndPanel = true;
  co_await Seconds(timeToShowSoftLose);
  ShowSoftLosePanel();
}

void GameUiController::ShowSoftLosePanel() {
  // The save is checked first, so the item's quantity isn't read before it has loaded. Until then,
  // the player is offered moves for sale.
  const bool ownsMoves =
      PlayerSave::IsLoaded() &&
      QVManager::Instance()->itemController->GetConsumibleQuantiy(SoftLoseConsumableWindowLogic::ITEM) > 0;
  if (ownsMoves)
    WindowManager::Instance()->NavigateTo(WindowId::SoftLosePopupConsumable, WindowViewConfiguration::With());
  else
    OfferMovesForSale();
}

// ---- Won ----

void GameUiController::HandleOnWinGame() {
  // From here on, UpdateTurnsAnimated does nothing and the end of the free fall leads to the win
  // popup or the hub.
  haveWon = true;
  turnsIndicator->SetTurnCounterAsNormal();
  if (pausebuttonContainer) pausebuttonContainer->SetActive(false);
}

// Opens the FreeFallPopup without waiting for it to close: the free fall starts while it is still open.
bool GameUiController::ShowFinishPanelBeforeFreeFall() {
  WindowManager::Instance()->NavigateTo(WindowId::FreeFallPopup,
                                        WindowViewConfiguration::With("You've matched all the tiles"));
  return true;
}

void GameUiController::HandleOnFreeFallFinished() {
  fastForward->SetActive(false);
  // The hint is hidden in any case, but what follows is for a won level only.
  if (!haveWon) return;
  if (avoidWinPopup) return GoToBrivoBayFromGame();
  // Tests and takes the flag in one step. The first request passes; a second one is logged and
  // dropped, so two end panels can't open on top of each other.
  if (std::exchange(alreadyShowingEndPanel, true))
    return LogError(
        "Alguien ha intentado lanzar un Win/Lose Panel cuando ya se habia solicitado un Win/Lose Panel");
  Start(ShowWinPopup());
}

Routine GameUiController::ShowWinPopup() {
  // Wait for a frame. The level's flow handles the same event after this class, and only then records the
  // result that the popup shows.
  co_await NextFrame();
  // Finishes before the popup opens, so the navigation below waits for it.
  co_await SaveRetry::BeforeSuccess();
  co_await WaitUntilWindowReadyAndNavigate(WindowId::WinPopup, std::nullopt, true);
}

// ---- Failed to load ----

Routine GameUiController::ShowLoadErrorAndLeave() {
  WindowManager& windows = *WindowManager::Instance();
  // The loop below keeps the message on screen until the player closes it. It also waits for the
  // window manager to be ready, so a popup that is still on its way isn't taken for a closed one.
  // Only then does the game return to the hub.
  windows.NavigateTo(WindowId::DialogOkPopup,
                     WindowViewConfiguration::With("level_failed_title", "level_failed_text"));
  while (!windows.IsReady() || windows.CurrentPopup()) co_await NextFrame();
  GoToBrivoBayFromGame();
}

}  // namespace qv
