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

// When a mission's button begins to show its progress by itself: never, when the popup stands, or as it
// comes.
enum class MissionPopupEntryAnimationEvent { NONE, ON_OPEN_MISSION_POPUP, ON_ENTER_MISSION_POPUP };
const EnumNames& NamesOf(MissionPopupEntryAnimationEvent);

// One mission in their popup. It shows what has changed since the player last looked; a tap leads to a level
// that brings the mission on, or collects it once it is completed.
class MissionButtonController : public Component {
 public:
  enum class GoToLevelType { GoToNextLevel, GoToNextMissionTarget };
  static void Describe(ClassDescription& is);

  // Each with the mission's id.
  inline static Event<const std::string&> OnButtonPushed;
  inline static Event<const std::string&> OnEntryAnimationFinished;
  inline static Event<const std::string&> OnMissionButtonNeedsAnimationProgressSave;
  inline static Event<const std::string&> OnMissionButtonCollect;
  // Held by each one until it has shown what has changed.
  inline static HoldCounter counting{"the missions' progress"};

  void Configure(MissionRecord mission);
  const std::string& MissionId() const { return missionData->id; }

  void WhenStarted() override;
  void WhenDestroyed() override;

  // It appears if it is new, fills its bar, and shines if that is full. Only the first call counts.
  void ExecuteEntryAnimation();
  void ShowAvailable();
  void Show() { SetVisible(true); }
  void Hide() { SetVisible(false); }

  void TapButton();

  // ---- For those who guide the player ----
  bool entryAnimAuto = true;
  bool hiddenAfterPopupOpened = false;
  bool disableCollectReward = false;

  // ---- Set by the template, which may leave out any part ----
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
  std::string ProgressText(float part) const;
  // So much of the way from the last progress to the present one.
  void ShowProgress(float part);
  void EnterByItself();
  Routine PlayEntry();
  Routine PlayState(std::string state);
  Routine Collect();
  void GiveMapBack();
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
