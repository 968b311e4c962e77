/*
 * Fills a button from its mission record, animates the progress from the earlier percentage to the
 * current one, and turns taps into a map movement or into collecting. Configure must run before
 * WhenStarted, which does nothing without a record. The entry routine runs once per button, and a
 * completed mission ignores taps until isEntryAnimFinished is set. Collecting locks the back
 * button, the other buttons and the map; what Collect hasn't unlocked itself is unlocked when the
 * button is destroyed.
 */
#include "screens/missions/MissionButtonController.h"

#include "app/PlayerSave.h"
#include "app/atlases/AtlasLoader.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "core/log/Debug.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/planet/MapController.h"
#include "missions/MissionsManager.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Bar.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/missions/CharacterLooks.h"
#include "screens/missions/MissionsPopup.h"

namespace qv {

const EnumNames& NamesOf(MissionPopupEntryAnimationEvent) {
  static const EnumNames names{"NONE", "ON_OPEN_MISSION_POPUP", "ON_ENTER_MISSION_POPUP"};
  return names;
}

const EnumNames& NamesOf(MissionButtonController::GoToLevelType) {
  static const EnumNames names{"GoToNextLevel", "GoToNextMissionTarget"};
  return names;
}

void MissionButtonController::Describe(ClassDescription& is) {
  using Self = MissionButtonController;
  is.Named("MissionButtonController");
  is.Field("iconImage", &Self::iconImage);
  is.Field("rewardXPText", &Self::rewardXPText);
  is.Field("descriptionText", &Self::descriptionText);
  is.Field("percentageCompletedText", &Self::percentageCompletedText);
  is.Field("progressGoalIconImage", &Self::progressGoalIconImage);
  is.Field("progressBar", &Self::progressBar);
  is.Field("myAnimator", &Self::myAnimator, is.FROM_OBJECT);
  is.Field("fillBarDuration", &Self::fillBarDuration);
  is.Field("fillBarAnimCurve", &Self::fillBarAnimCurve);
  is.Field("goToLevelType", &Self::goToLevelType);
  is.Field("entryAnimationEvent", &Self::entryAnimationEvent);
  is.Field("clickAudioKey", &Self::clickAudioKey);
  is.Method("TapButton", &Self::TapButton);
}

// ---- Display ----

void MissionButtonController::Configure(MissionRecord mission) {
  // A null record leaves the button as it is. The other methods rely on this, because they treat a
  // set missionData as a valid mission.
  if (!mission) return;
  missionData = std::move(mission);
  Object().name = MissionId();
  ShowPortrait(iconImage, missionData->icon);
  if (rewardXPText) rewardXPText->text = Format("+{}", missionData->rewardXP);
  if (descriptionText) descriptionText->text = missionData->description;
  if (progressGoalIconImage) ShowTileToCollect();

  // Both ends are limited to 0..1, so the bar can't overflow, and WhenStarted and PlayEntry can
  // compare them with 1 to detect a full bar.
  initialPercentage = std::clamp(missionData->percentagePrevious, 0.0f, 1.0f);
  finalPercentage = std::clamp(missionData->percentageCompleted, 0.0f, 1.0f);
  ShowProgress(0);

  const MissionsManager* missions = MissionsManager::Current();
  hasToPlayAppearAnim = missions && !missions->Data().GetIfAppearedAnimHasPlayedForMissionId(MissionId());
  // A new mission stays transparent until PlayEntry calls Show. One that is already complete is
  // visible at once, because PlayEntry skips its "Appear" state.
  if (hasToPlayAppearAnim && !missionData->IsCompleted()) Hide();
}

void MissionButtonController::ShowTileToCollect() {
  // Other kinds of missions have no tile, so the cast gives null and the icon's object is switched
  // off.
  const auto* collect = dynamic_cast<const CharacterLevelCollectTileMissionData*>(missionData.get());
  progressGoalIconImage->sprite =
      collect ? AtlasLoader::Active().GetGameSpriteFromAtlas(collect->tileTypesToCollect.at(0).icon)
              : nullptr;
  progressGoalIconImage->Object().SetActive(progressGoalIconImage->sprite != nullptr);
}

void MissionButtonController::ShowProgress(float fraction) {
  if (progressBar) progressBar->value = std::lerp(initialPercentage, finalPercentage, fraction);
  if (percentageCompletedText) percentageCompletedText->text = ProgressText(fraction);
}

std::string MissionButtonController::ProgressText(float fraction) const {
  const auto* collect = dynamic_cast<const CharacterLevelCollectTileMissionData*>(missionData.get());
  // Example: from 0.2 to 0.6, a fraction of 0.5 shows "40%".
  if (!collect)
    return Format("{}%", std::lrint(std::lerp(initialPercentage, finalPercentage, fraction) * 100));
  const int now = collect->tileTypesCollected.at(0).count;
  int before =
      collect->previousTileTypesCollected.empty() ? 0 : collect->previousTileTypesCollected.front().count;
  // Without a change, PlayEntry doesn't fill the bar, and the text set by Configure with fraction
  // 0 remains. It must therefore show the current count already.
  if (initialPercentage == finalPercentage) before = now;
  // Example: with 4 tiles before, 10 now and 20 to collect, a fraction of 0.5 shows "7/20".
  return Format("{}/{}", std::lround(std::lerp(before, now, fraction)),
                collect->tileTypesToCollect.front().count);
}

void MissionButtonController::SetVisible(bool isVisible) {
  // Changes only the transparency, so the object stays active while it is hidden.
  if (auto* group = Object().Find<CanvasGroup>()) group->alpha = isVisible ? 1 : 0;
}

void MissionButtonController::ShowAvailable() {
  if (myAnimator) myAnimator->Trigger("Available");
}

// ---- Entry animation ----

void MissionButtonController::WhenStarted() {
  if (!missionData) return;
  // This mission was already full and has appeared before, so there is no animation to wait for.
  // Setting the flag allows collecting at once and makes PlayEntry skip the "Complete" state.
  if (initialPercentage >= 1 && finalPercentage >= 1 && !hasToPlayAppearAnim) {
    isEntryAnimFinished = true;
    if (myAnimator) myAnimator->Trigger("RushComplete");
  }
  if (entryAnimationEvent == MissionPopupEntryAnimationEvent::ON_ENTER_MISSION_POPUP)
    PlayEntryAutomatically();
  if (entryAnimationEvent == MissionPopupEntryAnimationEvent::ON_OPEN_MISSION_POPUP)
    MissionsPopupWindowLogic::OnOpenMissionsPanel.Subscribe(this,
                                                            &MissionButtonController::PlayEntryAutomatically);
}

void MissionButtonController::PlayEntryAutomatically() {
  // The tutorial flags stop only the automatic start. A direct call of ExecuteEntryAnimation
  // ignores them.
  if (entryAnimAuto && !hiddenAfterPopupOpened) ExecuteEntryAnimation();
}

void MissionButtonController::ExecuteEntryAnimation() {
  // The record is checked first, so that a call before Configure doesn't use up the single run.
  if (missionData && !std::exchange(hasEntered, true)) Start(PlayEntry());
}

Routine MissionButtonController::PlayEntry() {
  // Belongs to the routine, so it is held across all the waits below.
  const Hold progress(counting, this);
  if (hasToPlayAppearAnim) {
    Show();
    if (!missionData->IsCompleted()) co_await PlayState("Appear");
    // Also saved for a completed mission that skipped "Appear", so that Configure doesn't treat it
    // as new next time.
    MissionsManager::Current()->Data().SaveHasPlayedInitialAnimationForMissionId(MissionId());
  }
  const bool hasChanged = initialPercentage != finalPercentage;
  if (hasChanged) {
    const auto show = [this](float fraction) { ShowProgress(fraction); };
    co_await Animate(*this, 0.0f, 1.0f, fillBarDuration, show).Ease(fillBarAnimCurve);
  }
  if (finalPercentage >= 1 && !isEntryAnimFinished) co_await PlayState("Complete");
  // Raised only after the bar has been filled. MissionsViewController listens and saves that this
  // progress has been shown.
  if (hasChanged) OnMissionButtonNeedsAnimationProgressSave(MissionId());
  isEntryAnimFinished = true;
  OnEntryAnimationFinished(MissionId());
}

Routine MissionButtonController::PlayState(std::string state) {
  // Without an animator the routine ends at once, and its callers go on as if the state had been
  // played.
  if (!myAnimator) co_return;
  myAnimator->Trigger(state);
  co_await myAnimator->StateEnded(state);
}

// ---- Input ----

void MissionButtonController::TapButton() {
  AudioEventsBroadcaster::SendAudioEvent(clickAudioKey);
  // A running Collect blocks further taps, so a quick second tap can't start the rewards twice.
  if (!missionData || !MissionsManager::Current() || collecting.IsRunning()) return;
  if (missionData->IsCompleted() && !isEntryAnimFinished) return;
  // Also raised if disableCollectReward is set; that flag only prevents the collecting below.
  OnButtonPushed(MissionId());
  if (!missionData->IsCompleted())
    Start(GoToLevel(ChooseLevelIndex()));
  else if (!disableCollectReward && BrivoBayWindow::Current())
    collecting = Start(Collect());
}

Routine MissionButtonController::Collect() {
  BrivoBayWindow::Current()->DisableBackButton();
  // Tells WhenDestroyed that there are locks to undo.
  holdsBackButton = true;
  // Lock all other buttons, because their popups would open over the rewards.
  noPresses = Hold(LevelHolds::interfaceInput, this);
  // Remembers the map that was locked, so that ReleaseMap unlocks the same one.
  heldMap = MapController::Current();
  if (heldMap) heldMap->DisableInput(this);
  co_await PlayState("TapComplete");
  ReleaseMap();  // release the map now, because doing it later would remove the next window's lock
  OnMissionButtonCollect(MissionId());
  MissionsManager::Current()->ExecuteRewardsSequenceForMissionId(MissionId(), true);
  // If the missions popup is still open, no rewards are being shown, so unlock the buttons.
  if (BrivoBayWindow::Current()->missions->ShowingMissionsPopup()) noPresses.Release();
}

void MissionButtonController::ReleaseMap() {
  // The exchange clears heldMap, so the second call, from WhenDestroyed, doesn't unlock the map
  // again.
  if (const Ref<MapController> map = std::exchange(heldMap, nullptr)) map->EnableInput(this);
}

// Unlocks the buttons when the popup is destroyed, whether it was closed for the rewards or by the player.
void MissionButtonController::WhenDestroyed() {
  // Without a started Collect there is nothing to undo.
  if (!holdsBackButton || GetWorld().IsEnding()) return;
  ReleaseMap();
  if (BrivoBayWindow* hub = BrivoBayWindow::Current(); hub && hub->backButton) hub->EnableBackButton();
}

// Returns the next of the mission's levels, so that repeated taps cycle through them.
int MissionButtonController::ChooseLevelIndex() const {
  MissionsManager& missions = *MissionsManager::Current();
  const std::vector<int> targets = missionData->GetLevelNumbersToGo();
  // Without target levels, the tap leads to the chapter's next level.
  if (goToLevelType == GoToLevelType::GoToNextLevel || targets.empty())
    return PlayerSave::Card().progression.GetNextLevelFromChapter(missions.GetCurrentChapterName()).index;
  auto next = std::ranges::find(targets, missions.GetLastLevelNumberGoneByMissionId(MissionId()));
  // Example: with the targets 4, 9 and 12, a tap after 9 chooses 12, and a tap after 12 starts
  // again at 4. The first target is also used if the last one isn't in the list.
  if (next == targets.end() || ++next == targets.end()) next = targets.begin();
  missions.SetLastLevelNumberGoneByMissionId(MissionId(), *next);
  // Level numbers start at 1 but indices at 0, so level 9 has index 8.
  return *next - 1;
}

// Moves the map to this level, or to the next playable one if this level is still locked.
Routine MissionButtonController::GoToLevel(int index) {
  co_await NextFrame();
  MapController* map = MapController::Current();
  if (!map) co_return;
  // Example: if the next level has index 10, a request for index 14 goes to 10.
  index = std::clamp(index, 0, PlayerSave::Card().progression.GetNextLevelFromChapter(map->Chapter()).index);
  Debug::Log("Go to Level");
  // Close the list first, so that it isn't visible behind the level's popup.
  MovePathCameraBehaviour::OnAutoMovingEnded.Subscribe(
      this, [](bool) { MissionsManager::Current()->HideMissionsPopup(); });
  // Starts the movement only after subscribing, so that its end can't be missed.
  map->MoveCameraToLevel(index);
}

}  // namespace qv
