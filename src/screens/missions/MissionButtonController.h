#pragma once

#include "missions/MissionRecords.h"
#include "platform/animate/Curve.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class Bar;
class EnumNames;
class Image;
class Label;
class MapController;

// When a mission's button starts its entry animation automatically: never, once the popup is fully open, or
// as soon as the button exists.
enum class MissionPopupEntryAnimationEvent { NONE, ON_OPEN_MISSION_POPUP, ON_ENTER_MISSION_POPUP };
const EnumNames& NamesOf(MissionPopupEntryAnimationEvent);

// The button for one mission in the missions popup. It animates the progress since the player last looked. A
// tap moves the map to a level that advances the mission, or collects the mission if it is complete.
class MissionButtonController : public Component {
 public:
  enum class GoToLevelType { GoToNextLevel, GoToNextMissionTarget };
  static void Describe(ClassDescription& is);

  // Raised with the mission's id.
  inline static Event<const std::string&> OnButtonPushed;
  inline static Event<const std::string&> OnEntryAnimationFinished;
  inline static Event<const std::string&> OnMissionButtonNeedsAnimationProgressSave;
  inline static Event<const std::string&> OnMissionButtonCollect;
  // Held by each button until it has shown its progress.
  inline static HoldCounter counting{"the missions' progress"};

  void Configure(MissionRecord mission);
  const std::string& MissionId() const { return missionData->id; }

  void WhenStarted() override;
  void WhenDestroyed() override;

  // Fades in a new mission, fills the progress bar, and highlights the mission if it is complete. Only the
  // first call has an effect.
  void ExecuteEntryAnimation();
  void ShowAvailable();
  void Show() { SetVisible(true); }
  void Hide() { SetVisible(false); }

  void TapButton();

  // ---- For tutorials ----
  bool entryAnimAuto = true;
  bool hiddenAfterPopupOpened = false;
  bool disableCollectReward = false;

  // ---- Set by the template; all references may be null ----
  Ref<Image> iconImage;
  Ref<Label> rewardXPText;
  Ref<Label> descriptionText;
  Ref<Label> percentageCompletedText;
  Ref<Image> progressGoalIconImage;  // the tile to collect
  Ref<Bar> progressBar;
  Ref<Animator> myAnimator;
  float fillBarDuration = 1;
  Curve fillBarAnimCurve{{{0, 0}, {1, 1, OUT_QUAD}}};
  GoToLevelType goToLevelType = GoToLevelType::GoToNextMissionTarget;
  MissionPopupEntryAnimationEvent entryAnimationEvent =
      MissionPopupEntryAnimationEvent::ON_ENTER_MISSION_POPUP;
  std::string clickAudioKey = "UI_CollectButton";

 private:
  void SetVisible(bool isVisible);
  void ShowTileToCollect();
  std::string ProgressText(float fraction) const;
  // Interpolates between the progress shown last time (0) and the current progress (1).
  void ShowProgress(float fraction);
  void PlayEntryAutomatically();
  Routine PlayEntry();
  Routine PlayState(std::string state);
  Routine Collect();
  void ReleaseMap();
  int ChooseLevelIndex() const;
  Routine GoToLevel(int index);

  MissionRecord missionData;
  float initialPercentage = 0;
  float finalPercentage = 0;
  bool hasToPlayAppearAnim = false;
  bool hasEntered = false;
  bool isEntryAnimFinished = false;
  RoutineRef collecting;
  bool holdsBackButton = false;
  Hold noPresses;
  Ref<MapController> heldMap;
};

const EnumNames& NamesOf(MissionButtonController::GoToLevelType);

}  // namespace qv
