/*
 * Presents the result of a won level and starts what comes next. SetUp picks a panel depending on
 * whether mission tiles were gained, lets it fill in rewards and difficulty, and starts the
 * routine that counts up the score. The rewards, difficulty and completion state come from the
 * shared BlackBoard, so it must still describe the level just played. Retry and Exit store or
 * raise the follow-up action around ExitButton, and hiding the popup stops a count that is still
 * running.
 */
#include "screens/level/popups/WinPopup.h"

#include <algorithm>
#include <cmath>

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/rewards/RewardController.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/ILevelServices.h"
#include "levelflow/QVGame.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/level/goals/GoalUIItem.h"
#include "screens/level/popups/LevelExits.h"
#include "ui/localisation/Localize.h"
#include "ui/widgets/CanvasStage.h"

namespace qv {

namespace {

// Works on a copy, so removing entries leaves the level's data untouched. Entries with quantity 0
// are dropped because the number of rewards decides the layout: quantities of 10 and 0 count as a
// single reward. A difficulty other than Normal uses the second tier, and without a level the list
// is empty.
std::vector<LevelReward> RewardsOfTierPlayed() {
  const BlackBoard& board = *BlackBoard::Instance();
  if (!board.Level()) return {};
  std::vector<LevelReward> rewards =
      board.difficulty == BlackBoard::Normal ? board.Level()->tier1 : board.Level()->tier2;
  std::erase_if(rewards, [](const Reward& reward) { return reward.quantity == 0; });
  return rewards;
}

// A null reward hides both widgets, which is how ShowRewards clears slots that it doesn't need.
void ShowReward(const Reward* reward, Label& text, Image& icon) {
  text.Object().SetActive(reward);
  icon.Object().SetActive(reward);
  if (!reward) return;
  text.text = ToText(reward->quantity);
  icon.sprite = FindPictureOf(DataConf::active.settings.GetSpriteNameFromKey(reward->name));
}

// Returns whether the level can also be won at expert difficulty, for a second star.
bool HasExpertTier() {
  const BlackBoard& board = *BlackBoard::Instance();
  return board.Level() && !board.Level()->isOnlyOneTier;
}

bool HasCustomExit() { return QVGame::IsInstanceValid() && QVGame::Instance()->haveCustomExit; }

}  // namespace

// ---- WinPanelReferences ----

void WinPanelReferences::Describe(ClassDescription& is) {
  is.Named("WinPanelReferences");
  is.Field("id", &WinPanelReferences::id);
  is.Field("levelCompleteLabel", &WinPanelReferences::levelCompleteLabel);
  is.Field("tierLabel", &WinPanelReferences::tierLabel);
  is.Field("expertStar", &WinPanelReferences::expertStar);
  is.Field("scoreCounter", &WinPanelReferences::scoreCounter);
  is.Field("buttonCollectAnimator", &WinPanelReferences::buttonCollectAnimator);
  is.Field("rewardsText", &WinPanelReferences::rewardsText);
  is.Field("rewardsIcon", &WinPanelReferences::rewardsIcon);
  is.Field("singleRewardText", &WinPanelReferences::singleRewardText);
  is.Field("singleRewardIcon", &WinPanelReferences::singleRewardIcon);
  is.Field("noRewardText", &WinPanelReferences::noRewardText);
  is.Field("separator", &WinPanelReferences::separator);
}

// Chooses between three layouts. One reward uses the single slot, several use the row with the
// separator, and none leaves both hidden. A level that was already completed counts as having no
// rewards, and noRewardText appears in that case alone, not when a first win simply has nothing to
// give.
void WinPanelReferences::ShowRewards(const std::string& noRewardKey) const {
  const bool wasComplete = BlackBoard::Instance()->wasAlreadyCompleted;
  const std::vector<LevelReward> rewards = wasComplete ? std::vector<LevelReward>() : RewardsOfTierPlayed();
  const bool areSeveral = rewards.size() > 1;
  ShowReward(rewards.size() == 1 ? &rewards.front() : nullptr, *singleRewardText, *singleRewardIcon);
  // With 3 rewards and 2 slots, the first 2 rewards are shown. With 1 reward the whole row is
  // hidden. rewardsIcon must have at least as many entries as rewardsText, because at() throws
  // beyond its end.
  for (std::size_t i = 0; i < rewardsText.size(); ++i)
    ShowReward(areSeveral && i < rewards.size() ? &rewards[i] : nullptr, *rewardsText[i], *rewardsIcon.at(i));
  separator->SetActive(areSeveral);
  Localize::Show(noRewardText, noRewardKey);
  if (noRewardText) noRewardText->Object().SetActive(wasComplete);
}

void WinPanelReferences::ShowTier() const {
  const BlackBoard& board = *BlackBoard::Instance();
  const bool isExpert = board.difficulty == BlackBoard::Expert;
  Localize::Show(levelCompleteLabel, QVGame::LEVEL_COMPLETE, ShownLevelNumber());
  // A difficulty that is neither Expert nor Normal names no tier.
  Localize::Show(tierLabel, isExpert                                 ? QVGame::GAME_DIFFICULTY_TIER2
                            : board.difficulty == BlackBoard::Normal ? QVGame::GAME_DIFFICULTY_TIER1
                                                                     : "");
  expertStar->SetActive(isExpert || (board.Level() && board.Level()->isOnlyOneTier));
}

// ---- WinPanelWindowLogic ----

void WinPanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<GamePanelWindowLogic>();
  is.Named("WinPanelWindowLogic");
  is.Field("winPanels", &WinPanelWindowLogic::winPanels);
  is.Field("missionGO", &WinPanelWindowLogic::missionGO);
  is.Field("missionTileAmountLabel", &WinPanelWindowLogic::missionTileAmountLabel);
  is.Field("missionTileIcon", &WinPanelWindowLogic::missionTileIcon);
  is.Field("retryButton", &WinPanelWindowLogic::retryButton);
  is.Field("noRewardStringText", &WinPanelWindowLogic::noRewardStringText);
  is.Field("confetiPrefab", &WinPanelWindowLogic::confetiPrefab);
  is.Field("confetiPosition", &WinPanelWindowLogic::confetiPosition);
  is.Field("myCountAudioEvent", &WinPanelWindowLogic::myCountAudioEvent);
}

void WinPanelWindowLogic::WindowPreShow(Window& window, bool forward) {
  SetUp();
  GamePanelWindowLogic::WindowPreShow(window, forward);
}

void WinPanelWindowLogic::SetUp() {
  const ILevelServices* services = ILevelServices::Current();
  const auto gained = services ? services->MissionTilesGained() : std::nullopt;
  // The mission panel depends on whether a result exists, not on its size. A gain of 0 still
  // selects that panel, but missionGO is hidden further down.
  ChoosePanel(gained ? MISSION_PANEL_ID : NORMAL_PANEL_ID);
  // What follows needs a panel, including CountScore, which writes to its score label in every
  // step. If no id matches, the remaining set-up is skipped.
  if (!appliedPanel) return;
  appliedPanel->ShowRewards(noRewardStringText);
  appliedPanel->ShowTier();
  Start(CountScore());
  confetiPosition->Present(*confetiPrefab);
  // Hide the button if the level has a custom exit, because such a level is part of a story and can't be
  // repeated.
  if (retryButton) {
    retryButton->SetActive(!HasCustomExit());
    // After a win at normal difficulty the button names the second tier, because Retry switches to
    // expert.
    if (HasExpertTier() && BlackBoard::Instance()->difficulty == BlackBoard::Normal)
      Localize::Show(retryButton->FindInTree<Label>(), QVGame::GAME_DIFFICULTY_TIER2);
  }

  missionGO->SetActive(gained && gained->count > 0);
  if (!gained) return;
  missionTileAmountLabel->text = Format("+{}", gained->count);
  missionTileIcon->sprite = FindPictureOf(gained->icon);
}

void WinPanelWindowLogic::ChoosePanel(const std::string& id) {
  for (const Ref<WinPanelReferences>& panel : winPanels) {
    // The first panel with a matching id wins, and later ones with the same id are hidden. Panels
    // before the match are hidden as well, since appliedPanel is still null when they are
    // compared.
    if (!appliedPanel && panel->id == id) appliedPanel = panel;
    panel->Object().SetActive(panel == appliedPanel);
  }
}

Routine WinPanelWindowLogic::CountScore() {
  constexpr double SECONDS = 2;
  const int score = GetWorld().Find<ScoreSystem>() ? GetWorld().Find<ScoreSystem>()->Score() : 0;
  AudioEventsBroadcaster::SendAudioEvent(myCountAudioEvent);
  // The step is the score's share for the current frame, rounded up to a whole number. At 0.02
  // seconds a frame, a score of 1000 grows by 10 and takes about 2 seconds. A score of 30 would
  // grow by 0.3, is raised to 1, and so finishes after 30 frames, or 0.6 seconds. A score of 0
  // skips the loop.
  for (double shown = 0; shown < score; shown += std::ceil(score * double(Object().FrameTime()) / SECONDS)) {
    appliedPanel->scoreCounter->text = ScoreSystem::FormatScore(static_cast<int>(shown));
    co_await NextFrame();
  }
  // The loop ends before it displays the full score, so the exact value is written here.
  appliedPanel->scoreCounter->text = ScoreSystem::FormatScore(score);
  AudioEventsBroadcaster::SendAudioEvent(myCountAudioEvent, EventOption::STOP);
}

void WinPanelWindowLogic::WindowShown(Window& window) {
  if (appliedPanel && appliedPanel->buttonCollectAnimator)
    appliedPanel->buttonCollectAnimator->Trigger("Loop");
  GamePanelWindowLogic::WindowShown(window);
  OnWinPopupShowed();
}

void WinPanelWindowLogic::WindowPreHide(Window& window, bool forward) {
  GamePanelWindowLogic::WindowPreHide(window, forward);
  // Stopping CountScore halfway means that it never reaches its own STOP event, so the counting
  // sound is stopped here.
  StopRoutines();
  AudioEventsBroadcaster::SendAudioEvent(myCountAudioEvent, EventOption::STOP);
}

void WinPanelWindowLogic::Retry() {
  GamePanelWindowLogic::Retry();
  retryAction = [] {
    // First grant the currency that was just won, because the player may need it to pay for the next attempt
    // or a life.
    if (PlayerSave::IsLoaded())
      QVManager::Instance()->rewardController->CheckRewardsQuietly(GameNames::CURRENCY_FAMILY);
    RetryLevel(GoToBrivoBayFromGame);
    // A level with a single tier keeps its difficulty. A retry after an expert win stays at
    // expert.
    if (HasExpertTier()) BlackBoard::Instance()->difficulty = BlackBoard::Expert;
  };
  ExitButton();
}

void WinPanelWindowLogic::Exit() {
  GamePanelWindowLogic::Exit();
  // A custom exit leaves exitAction alone and raises OnWinCustom instead, after ExitButton.
  // OnWinExit follows in both cases.
  if (!HasCustomExit()) exitAction = GoToBrivoBayFromGame;
  ExitButton();
  if (HasCustomExit()) OnWinCustom();
  OnWinExit();
}

}  // namespace qv
