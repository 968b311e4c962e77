/*
 * Shows a level's counters, banners and panels in response to events of the match logic, the score
 * system and the goals. ShowBoard rebuilds the counters for each board, and from then on
 * UpdateGoal and UpdateScore pass changes to Show, which ignores a text that is already there.
 * Winning shows a banner first and the result panel later, while losing opens its panel directly.
 * Pause and Continue must mirror each other in the logic, the touches and the sound.
 */
#include "screens/level/LevelScreen.h"

#include "audio/AudioMixerManager.h"
#include "audio/MasterSoundManager.h"
#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/AudioEventsBroadcaster.h"
#include "data/BlackBoard.h"
#include "data/levels/DestroyTilesPair.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/LoseMoves.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/loading/PlayLevel.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "platform/screen/Screen.h"
#include "ui/input/TobrinInputManager.h"
#include "ui/layout/WideRect.h"

namespace qv {

namespace {

// From so many moves on the counter asks for attention.
constexpr int FEW_MOVES = 5;
const Color CALM{1, 1, 1, 1};
const Color ALARMED{1, 0.71f, 0.12f, 1};

// A small jolt, from its own size even if the last one has not ended yet.
void Bump(SceneObject& object) {
  Animate(object, 1.22f, 1, 0.3f, [&object](float size) { object.Place().SetLocalScale(vec3(size)); });
}

void ComeIn(SceneObject& plate) {
  // Starts at 70% of full size. OUT_BACK overshoots slightly before it settles at 1.
  plate.Place().SetLocalScale(vec3(0.7f));
  ScaleTo(plate, 1, 0.25f).Ease(Easing::OUT_BACK);
}

}  // namespace

void LevelScreen::Describe(ClassDescription& is) {
  is.Named("LevelScreen");
  is.Field("moves", &LevelScreen::moves);
  is.Field("score", &LevelScreen::score);
  is.Field("scoreBar", &LevelScreen::scoreBar);
  is.Field("goals", &LevelScreen::goals);
  is.Field("goalTemplate", &LevelScreen::goalTemplate);
  is.Field("head", &LevelScreen::head);
  is.Field("banner", &LevelScreen::banner);
  is.Field("bannerTitle", &LevelScreen::bannerTitle);
  is.Field("pauseButton", &LevelScreen::pauseButton);
  is.Field("pausePanel", &LevelScreen::pausePanel);
  is.Field("wonPanel", &LevelScreen::wonPanel);
  is.Field("lostPanel", &LevelScreen::lostPanel);
  is.Field("failedPanel", &LevelScreen::failedPanel);
  is.Field("wonScore", &LevelScreen::wonScore);
  is.Field("stars", &LevelScreen::stars);
  is.Method("Pause", &LevelScreen::Pause);
  is.Method("Continue", &LevelScreen::Continue);
  is.Method("PlayAgain", &LevelScreen::PlayAgain);
  is.Method("PlayNext", &LevelScreen::PlayNext);
}

void LevelScreen::WhenCreated() {
  Screen::Main().onResized.Subscribe(this, [this](ivec2 pixels) { FitCanvas(pixels); });
  // The event only reports later changes of size, so the first fit is made by hand.
  FitCanvas(Screen::Main().Size());
  AbstractWinCondition::OnCreateAndInitializeGoalInfo.Subscribe(
      this, [this](AbstractWinCondition& goal, const std::string& text, bool, const DestroyTilesPair* pair) {
        AddGoal(goal, text, pair);
      });
  AbstractWinCondition::OnUpdateGoalInfo.Subscribe(
      this, [this](AbstractWinCondition& goal, const std::string& text, const std::string&,
                   AbstractTile* tile) { UpdateGoal(goal, text, tile); });
  ScoreSystem::OnScoreUpdated.Subscribe(this, &LevelScreen::UpdateScore);
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { ShowBoard(); });
  Match3Logic::OnShowObjectivePanel.Subscribe(this, [this] { Start(ShowObjective()); });
  Match3Logic::OnWinGame.Subscribe(this, [this] { Start(ShowBanner("GOALS REACHED")); });
  Match3Logic::OnLoseGame.Subscribe(this, [this] {
    pauseButton->SetActive(false);
    ShowPanel(lostPanel);
  });
  // The result waits for this event and not for OnWinGame, which only starts the banner.
  Match3Logic::OnFreeFallFinished.Subscribe(this, &LevelScreen::ShowWon);

  // It is there as long as it does something.
  const auto showPauseButton = [this] {
    pauseButton->SetActive(true);
    ComeIn(*pauseButton);
  };
  // Captures the lambda by value, because the local variable is gone when the event is raised. A
  // reference would dangle.
  Match3Logic::OnStartGame.Subscribe(this, [=](int) { showPauseButton(); });
  Match3Logic::OnLoseConditionReachedSolved.Subscribe(this, showPauseButton);
  // OnLoseConditionReached may be followed by OnLoseConditionReachedSolved, which brings the
  // button back above.
  for (Event<>* end :
       {&Match3Logic::OnEndBoard, &Match3Logic::OnWinGame, &Match3Logic::OnLoseConditionReached})
    end->Subscribe(this, [this] { pauseButton->SetActive(false); });
}

// Beside the board the counters grow until they fill the room there.
void LevelScreen::FitCanvas(vec2 pixels) const {
  constexpr float UPRIGHT_HEIGHT = 960, LEAST_HEIGHT = 620, COUNTERS_WIDTH = 240;
  constexpr float WIDEST_BOARD = 1.06f;  // in heights of the window
  // The room on one side of the board, in heights of the window. For 1920x1080 it is (1.778 -
  // 1.06) / 2 = 0.359, and 240 / 0.359 gives a reference height of about 669. For 2400x1080 the
  // result would be 413, so it is raised to 620. The value is only used if HasRoomBeside holds,
  // since it is negative for an upright window.
  const float roomByHeight = (pixels.x / pixels.y - WIDEST_BOARD) / 2;
  Object().Find<Canvas>()->referenceSize.y =
      WideRect::HasRoomBeside(pixels)
          ? std::clamp(COUNTERS_WIDTH / roomByHeight, LEAST_HEIGHT, UPRIGHT_HEIGHT)
          : UPRIGHT_HEIGHT;
}

void LevelScreen::DoShowGameUI(bool quickEntry) {
  if (!quickEntry) ComeIn(*head);
}

// Says which level begins, and lets the player look at its goals for a moment.
Routine LevelScreen::ShowObjective() {
  // A level can have several boards in a row, and only the first one announces the level's number.
  const bool isFirstBoard = Match3Manager::Instance()->ActiveBoard()->levelPosition == 0;
  const std::string text =
      isFirstBoard ? Format("LEVEL {}", BlackBoard::Instance()->levelNumber) : "NEXT BOARD";
  co_await ShowBanner(text);
  // Raised only after the banner has left the screen, so whoever waits for it doesn't start under
  // the banner.
  OnObjectivePanelClosed();
}

// Takes the text by value, because the routine outlives the call that starts it and a reference to
// a temporary would dangle. The banner takes 0.3 + 0.6 + 0.2 = 1.1 seconds in all.
Routine LevelScreen::ShowBanner(std::string text) {
  // Half the screen plus half the banner puts it just outside the edge: with widths of 540 and 400
  // it starts at -470 and ends at 470.
  const vec2 middle{0, 0}, right{(Object().Rect()->Size().x + banner->Rect()->Size().x) / 2, 0},
      left = -right;
  bannerTitle->text = text;
  banner->SetActive(true);
  banner->Rect()->SetAnchoredPosition(left);
  const Tween comes = MoveAnchoredTo(banner, middle, 0.3f).Ease(Easing::OUT_CUBIC);
  co_await comes;
  co_await Seconds(0.6f);
  const Tween goes = MoveAnchoredTo(banner, right, 0.2f).Ease(Easing::IN_CUBIC);
  co_await goes;
  banner->SetActive(false);
}

void LevelScreen::ShowBoard() {
  // A counter stores its icon but not its plate, so the plate is reached as the icon's parent.
  // Icons that are already gone are skipped.
  for (GoalCounter& counter : counters)
    if (counter.icon && counter.icon->Parent()) counter.icon->Parent()->Destroy();
  // The old counters must be gone before the goals announce themselves for the new board, or
  // AddGoal would count them in its index.
  counters.clear();
  Match3Manager::Instance()->LaunchOnLevelUIInitialized();
  AddScoreGoals();
  // Only a limit of moves reports its changes. With any other condition the counter is set once
  // below.
  if (auto* limit = dynamic_cast<LoseMoves*>(Match3Manager::Instance()->LoseCondition()))
    limit->OnMoveSetted.Subscribe(this, &LevelScreen::UpdateMoves);
  UpdateMoves();
  UpdateScore();
}

// ---- Counters ----

void LevelScreen::AddGoal(AbstractWinCondition& goal, const std::string& text, const DestroyTilesPair* pair) {
  int index = 0;
  // Counts the counters this goal already has, so a goal with three kinds of tiles gets the
  // thumbnails 0, 1 and 2 in the order of its calls.
  for (const GoalCounter& counter : counters) index += counter.goal == &goal;
  SceneObject& shown = GetWorld().Instantiate(*goalTemplate, goals.Get());
  GoalCounter counter{goal, pair, shown.Child("Label")->Find<Label>(), shown.Child("Icon")};
  counter.label->text = text;
  counter.icon->Find<Image>()->sprite = goal.GetThumbnail(index);
  if (const auto* symbols = dynamic_cast<const WinFindSymbols*>(&goal)) symbols->SetGoalFrame(*counter.icon);
  counters.push_back(counter);
}

// A score to be reached says nothing of itself.
void LevelScreen::AddScoreGoals() {
  for (AbstractWinCondition* goal : Match3Manager::Instance()->WinConditions()->GetWinConditions()) {
    const auto* score = dynamic_cast<const WinScore*>(goal);
    if (!score) continue;
    AddGoal(*goal, ScoreSystem::FormatScore(score->targetScore), nullptr);
    // Replaces the thumbnail that AddGoal has just set on the newest counter.
    counters.back().icon->Find<Image>()->sprite = Resources::All().Find<Sprite>("icons/trophy");
  }
}

void LevelScreen::UpdateGoal(AbstractWinCondition& goal, const std::string& text, AbstractTile* tile) {
  for (GoalCounter& counter : counters) {
    if (counter.goal != &goal || !counter.label) continue;
    // A collected tile only concerns the counter whose pair it matches. An update without a tile
    // refreshes all counters of the goal.
    if (counter.pair && tile && !counter.pair->Matches(tile->tileType, tile->tileColor)) continue;
    // A pair shows what is still pending, and a surplus counts as 0: -2 becomes "0", which Show
    // turns into a check mark. A goal without a pair shows its own text until Check succeeds.
    Show(counter, counter.pair ? ToText(std::max(0, counter.pair->Pending())) : goal.Check() ? "0" : text);
    const auto* sequence = dynamic_cast<const WinCollectTilesSequential*>(&goal);
    // Only a finished entry that isn't the last makes way for another. The last one keeps its
    // check mark.
    if (sequence && counter.pair->Pending() <= 0 && counter.pair != &sequence->destroyTiles.back())
      Start(ShowNextEntry(static_cast<std::size_t>(&counter - counters.data())));
  }
}

// The counter of a sequence makes way for its next entry, and the goal counts on.
Routine LevelScreen::ShowNextEntry(std::size_t place) {
  // Holds the plate itself and passes the counter as an index, because the vector of counters may
  // change during the wait.
  const Ref<SceneObject> plate = counters[place].icon->Parent();
  const Tween goes = ScaleTo(plate, 0, 0.15f).Delay(0.25f);
  co_await goes;
  // ShowBoard may have destroyed the plate during these 0.4 seconds. The index could then belong
  // to a counter of the next board, so the routine ends.
  if (!plate) co_return;
  GoalCounter& counter = counters[place];
  auto& sequence = dynamic_cast<WinCollectTilesSequential&>(*counter.goal);
  counter.pair = sequence.GetCondition().front().entries.front();
  counter.label->text = ToText(counter.pair->Pending());
  counter.icon->Find<Image>()->sprite = sequence.GetThumbnail(sequence.numberOfSequencesCompleted);
  // Reset only after pair, label and icon belong to the new entry, so that tiles counted from now
  // on meet the right counter.
  sequence.isWaiting = false;
  ComeIn(*plate);
}

void LevelScreen::Show(const GoalCounter& counter, const std::string& left) {
  const bool isReached = left == "0";
  const std::string shown = isReached ? "<sprite=icons/check>" : left;
  // Leaves before the jolt and the sound. UpdateScore reports a reached score again with each
  // change of points, and this keeps it from being celebrated each time.
  if (counter.label->text == shown) return;
  counter.label->text = shown;
  Bump(*counter.icon);
  AudioEventsBroadcaster::SendAudioEvent(isReached ? "UI_Goal_Reached" : "UI_Goal_Counter");
}

void LevelScreen::UpdateMoves() {
  const AbstractLoseCondition* limit = Match3Manager::Instance()->LoseCondition();
  const int left = limit ? limit->RemainingMoves() : 0;
  // An unchanged number ends here, so the jolt and the warning sound come once per change.
  if (!moves || left == shownMoves) return;
  // A negative shownMoves gives no jolt, so a counter that starts from such a value is simply
  // filled in.
  if (shownMoves >= 0) Bump(moves->Object());
  shownMoves = left;
  moves->text = ToText(left);
  // 6 moves are still calm, 5 are alarmed. The sound below also requires play to be going on, so
  // setting up a board with few moves stays silent.
  moves->color = left <= FEW_MOVES ? ALARMED : CALM;
  if (left <= FEW_MOVES && Match3Manager::Instance()->logic->IsPlaying())
    AudioEventsBroadcaster::SendAudioEvent("UI_Few_Moves");
}

void LevelScreen::UpdateScore() {
  const Match3Manager& engine = *Match3Manager::Instance();
  if (!score || !engine.scoreSystem) return;
  const int points = engine.scoreSystem->Score();
  score->text = ScoreSystem::FormatScore(points);
  const auto* goal = dynamic_cast<const QVMultipleWinCondition*>(engine.WinConditions());
  // Without a target score the aim is 1, which avoids a division by zero and fills the bar with
  // the first point. With a target of 2000, 500 points fill a quarter.
  const int aim = goal && goal->targetScore > 0 ? goal->targetScore : 1;
  FillTo(scoreBar, std::min(1.0f, static_cast<float>(points) / static_cast<float>(aim)), 0.3f);
  for (const GoalCounter& counter : counters) {
    const auto* wanted = dynamic_cast<const WinScore*>(counter.goal.Get());
    // Until the target is reached the label keeps showing the target itself, not the points that
    // are missing.
    if (wanted && counter.label && points >= wanted->targetScore) Show(counter, "0");
  }
}

// ---- Panels ----

void LevelScreen::ShowPanel(const Ref<SceneObject>& panel) {
  panel->SetActive(true);
  auto& group = *panel->Find<CanvasGroup>();
  // Also tells a fade still running from ClosePanel that the panel is open again, so that its end
  // doesn't deactivate it.
  group.interactable = true;
  group.alpha = 0;
  FadeTo(group, 1, 0.2f);
  ComeIn(*panel->Child("Panel"));
  AudioEventsBroadcaster::SendAudioEvent("UI_Popup_Open");
}

void LevelScreen::ClosePanel(const Ref<SceneObject>& panel) {
  auto* group = panel->Find<CanvasGroup>();
  // Takes effect at once, so buttons can't be pressed during the fade. The callback below reads
  // the same flag.
  group->interactable = false;
  FadeTo(group, 0, 0.12f).Then(group, [group] {
    // Unless it has been opened again.
    if (!group->interactable) group->Object().SetActive(false);
  });
}

void LevelScreen::ShowWon() {
  // If the event comes again while the panel is open, the panel doesn't fade in a second time.
  if (wonPanel->IsActive()) return;
  const int reached = Match3Manager::Instance()->WinConditions()->starsReached;
  const Sprite* full = Resources::All().Find<Sprite>("icons/star_full");
  // Fills stars from the left and shows at least one: reached 0 fills the first, reached 2 the
  // first two. The others keep the sprite they have.
  for (int i = 0; i < static_cast<int>(stars.size()); ++i)
    if (i < std::max(1, reached)) stars[static_cast<std::size_t>(i)]->sprite = full;
  wonScore->text = score->text;
  ShowPanel(wonPanel);
}

void LevelScreen::Pause() {
  // Protects against a second pause and against pausing after the end, since WhenPaused can call
  // this at any moment.
  if (!Match3Manager::Instance()->logic->IsPlaying()) return;
  Match3Manager::Instance()->logic->ChangeStateToGamePausedMatch3();
  TobrinInputManager::Instance()->EnableTouches(false);
  MasterSoundManager::Instance()->audioMixerManager->ChangeToPausetSnaposhot();
  ShowPanel(pausePanel);
}

void LevelScreen::Continue() {
  ClosePanel(pausePanel);
  MasterSoundManager::Instance()->audioMixerManager->ChangeToDefaultSnaposhot();
  TobrinInputManager::Instance()->EnableTouches(true);
  // The logic resumes last, when the panel is closing and sound and touches are back to normal.
  Match3Manager::Instance()->logic->ResumeFromPause();
}

void LevelScreen::WhenPaused(bool paused) {
  // Coming back doesn't resume the game. The player does that with the panel's button.
  if (paused) Pause();
}

// ---- From level to level ----

void LevelScreen::PlayAgain() {
  const BlackBoard& board = *BlackBoard::Instance();
  PlayLevel(board.chapterName, board.levelNumber);
}

void LevelScreen::PlayNext() {
  const BlackBoard& board = *BlackBoard::Instance();
  // Moves on within the same chapter: after level 7 it asks for level 8.
  PlayLevel(board.chapterName, board.levelNumber + 1);
}

}  // namespace qv
