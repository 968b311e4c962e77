/*
 * Fills the popup for one level and reacts to its play and back buttons. The configurator calls
 * Configure, which reads the chapter and level from the BlackBoard, chooses one of the layouts and
 * fills it. The chosen layout is kept in appliedLevelInfoPanel; while this is null, nothing is
 * filled and PlayLevel does nothing. PlayLevel checks the player's progress, then reaches
 * StartLevel through the health controller.
 */
#include "screens/hub/level_info/LevelInfoPopup.h"

#include "app/PlayerSave.h"
#include "app/atlases/AtlasLoader.h"
#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/bundles/TobrinAssetBundleManager.h"
#include "data/BlackBoard.h"
#include "economy/belongings/HealthController.h"
#include "map/hub/BrivoBayFSM.h"
#include "missions/MissionsManager.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/hub/level_info/LevelInfoRewards.h"
#include "screens/level/goals/TargetGoalUI.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void LevelInfoPanelReferences::Describe(ClassDescription& is) {
  is.Field("id", &LevelInfoPanelReferences::id);
  is.Field("panelGO", &LevelInfoPanelReferences::panelGO);
  is.Field("levelLabel", &LevelInfoPanelReferences::levelLabel);
  is.Field("goalsWrapper", &LevelInfoPanelReferences::goalsWrapper);
  is.Field("rewardContainers", &LevelInfoPanelReferences::rewardContainers);
}

void LevelInfoPopUpWindowView::Describe(ClassDescription& is) {
  using View = LevelInfoPopUpWindowView;
  is.Extends<PopupWindowView>();
  is.Named("LevelInfoPopUpWindowView");
  is.Field("levelInfoPanels", &View::levelInfoPanels);
  is.Field("expertPulsationAnimator", &View::expertPulsationAnimator);
  is.Field("sceneToLoad", &View::sceneToLoad);
  is.Field("missionImage", &View::missionImage);
  is.Field("missionExperience", &View::missionExperience);
  is.Field("missionTileImage", &View::missionTileImage);
  is.Field("missionPercentageBar", &View::missionPercentageBar);
  is.Field("missionPercentageLabel", &View::missionPercentageLabel);
  is.Method("PlayLevel", &View::PlayLevel);
  is.Method("BackButton", &View::BackButton);
}

// ---- Content ----

void LevelInfoPopUpWindowView::Configure() {
  chapterName = BlackBoard::Instance()->chapterName;
  levelNumber = BlackBoard::Instance()->levelNumber;
  std::vector<CollectMissionRecord> missions;
  if (const MissionsManager* keeper = MissionsManager::Current())
    missions = keeper->GetCurrentActiveCollectTileMissionDatasForLevel(chapterName, levelNumber, true);
  // Only the first mission is shown, even if several are active for this level.
  const CollectMissionRecord mission = missions.empty() ? nullptr : missions.front();
  ApplyPanel(mission ? MISSION_PANEL_ID : NORMAL_PANEL_ID);
  if (!appliedLevelInfoPanel) return;
  ShowLevel();
  // ShowMission reads the first tile type, so a mission without tile types gets the mission layout
  // but its fields aren't filled.
  if (mission && !mission->tileTypesToCollect.empty()) ShowMission(*mission);
}

void LevelInfoPopUpWindowView::ApplyPanel(const char* id) {
  const auto chosen = std::ranges::find(levelInfoPanels, id, &LevelInfoPanelReferences::id);
  if (chosen == levelInfoPanels.end()) return;
  // Points into levelInfoPanels, so don't add or remove panels after this, or the pointer may
  // dangle.
  appliedLevelInfoPanel = &*chosen;
  for (const LevelInfoPanelReferences& panel : levelInfoPanels)
    panel.panelGO->SetActive(&panel == appliedLevelInfoPanel);
}

void LevelInfoPopUpWindowView::ShowLevel() {
  using enum LevelInfoRewardContainer::TierState;
  const BlackBoard& board = *BlackBoard::Instance();
  const LevelInfoPanelReferences& panel = *appliedLevelInfoPanel;
  // The label shows the level's number on its planet plus an offset: level 3 with
  // levelNumberToStart 20 is shown as 23.
  Localize::Show(panel.levelLabel, GameNames::LEVEL_KEY, levelNumber + board.levelNumberToStart);
  // Without level data, only the label is filled.
  if (!board.Level()) return;
  if (panel.goalsWrapper) panel.goalsWrapper->ShowGoals(0);

  const int stars = Stars();
  for (int tier = 0; tier < std::ssize(panel.rewardContainers); ++tier) {
    std::vector<Reward> rewards;
    // The first box takes tier1 and any later box takes tier2. Rewards without a quantity are left
    // out here, because the number of entries decides the arrangement in LevelInfoRewardState.
    for (const Reward& reward : tier == 0 ? board.Level()->tier1 : board.Level()->tier2)
      if (reward.quantity > 0) rewards.push_back(reward);
    // With 0 stars, the first box is Unlocked and the second is Locked. With 1 star they are Done
    // and Unlocked, and with 2 stars both are Done.
    panel.rewardContainers[tier]->Configure(tier < stars ? Done : tier == stars ? Unlocked : Locked, rewards);
  }
}

void LevelInfoPopUpWindowView::ShowMission(const CharacterLevelCollectTileMissionData& mission) {
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  if (hub && hub->portraitAtlas)
    missionImage->sprite = hub->portraitAtlas->GetPortraitSpriteFromAtlas(mission.icon);
  missionTileImage->sprite =
      AtlasLoader::Active().GetGameSpriteFromAtlas(mission.tileTypesToCollect.front().icon);
  // Must follow both assignments above. Without a hub or its atlas, missionImage keeps the sprite
  // it had, and that one decides whether it is enabled.
  for (const Ref<Image>& image : {missionImage, missionTileImage})
    image->SetEnabled(image->sprite != nullptr);
  missionExperience->text = Format("+{}", mission.rewardXP);
  // The bar takes the percentage of the whole mission, but the label below counts only the first
  // tile type.
  missionPercentageBar->value = mission.percentageCompleted;
  missionPercentageLabel->text =
      Format("{}/{}", mission.tileTypesCollected.front().count, mission.tileTypesToCollect.front().count);
}

// The progression counts levels from 0 and the popup from 1, so level 5 is looked up as 4. A level
// without a stored result has 0 stars.
int LevelInfoPopUpWindowView::Stars() const {
  const auto* result =
      PlayerSave::Card().progression.GetLevelInfo(chapterName, GameNames::CORE_MEMORY_KEY, levelNumber - 1);
  return result ? result->stars : 0;
}

// If the player is stuck at a gate, highlights the star that can still be won here, because it brings discs.
void LevelInfoPopUpWindowView::WhenStarted() {
  // Needs Configure to have run before, since it sets the panel, chapter and level used here. Only
  // exactly one star triggers the animation: with none, the first box is still the next to win,
  // and with two, both are done.
  if (appliedLevelInfoPanel && expertPulsationAnimator && Stars() == 1 &&
      PlayerSave::Card().progression.GetNextLevelFromChapter(chapterName).isHeroic)
    expertPulsationAnimator->Trigger("Pulsation");
}

// ---- Buttons ----

void LevelInfoPopUpWindowView::PlayLevel() {
  // While a level is loading, another tap must not start a second load.
  if (!appliedLevelInfoPanel || BlackBoard::Instance()->isLoadingLevel) return;
  QVMemoryCard& card = PlayerSave::Card();
  // Allows levels up to the one after the farthest finished. If that is 4, counted from 0, level 6
  // passes because 5 is not above 5, but level 7 is refused.
  if (!card.progression.ExistProgression(chapterName, GameNames::CORE_MEMORY_KEY) ||
      levelNumber - 1 > card.progression.FarthestLevelFinished(chapterName, GameNames::CORE_MEMORY_KEY) + 1)
    return;
  // Without a hub, the level's chapter becomes the current map. This is saved before the lives are
  // checked, so it is kept even if the level doesn't start.
  if (!BrivoBayFSM::Current()) {
    card.user.SetCurrentMap(chapterName);
    PlayerSave::Save();
  }
  // The lambda captures this view, so the view must still exist when the health controller calls
  // it.
  QVManager::Instance()->healthController->ExecuteIfHasLives([this] { StartLevel(); });
}

void LevelInfoPopUpWindowView::StartLevel() {
  // The result is the flag that PlayLevel checks, so it is set before anything else. The window is
  // closed and the event raised whatever the result.
  BlackBoard::Instance()->isLoadingLevel = LoadingScreen::Instance()->LoadScene(sceneToLoad);
  WindowManager::Instance()->Back(true, ExecuteIfReady);
  OnPlayLevel(levelNumber);
}

// Asks to go back before checking the panel, so the popup can be closed even if no layout was
// found. The remaining steps are only needed for a popup that was filled.
void LevelInfoPopUpWindowView::BackButton() {
  WindowManager::Instance()->Back(false, ExecuteIfReady);
  if (!appliedLevelInfoPanel) return;
  BlackBoard::Instance()->isFarthestLevel = false;
  for (const Ref<LevelInfoRewardContainer>& box : appliedLevelInfoPanel->rewardContainers) box->Exit();
  TobrinAssetBundleManager::Instance()->ClearDictionaryOfLoadedAssets();
}

void LevelInfoPopUpWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("LevelInfoPopUpWindowConfigurator");
}

// The view must be on the same object as this configurator.
void LevelInfoPopUpWindowConfigurator::DynamicConfigure(const WindowViewConfiguration&) {
  Object().Find<LevelInfoPopUpWindowView>()->Configure();
}

void LevelInfoWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("LevelInfoWindowLogic");
  is.Field("rewardsAudioEvent", &LevelInfoWindowLogic::rewardsAudioEvent);
  is.Field("timeToSendRewardAudioEvent", &LevelInfoWindowLogic::timeToSendRewardAudioEvent);
}

// The sound is requested with a delay, 0.5 by default, whether the window is shown forward or not.
void LevelInfoWindowLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  AudioEventsBroadcaster::SendAudioEvent(rewardsAudioEvent, timeToSendRewardAudioEvent);
}

}  // namespace qv
