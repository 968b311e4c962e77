#pragma once

#include "levelflow/ILevelInterface.h"
#include "screens/level/popups/GamePanelWindowLogic.h"

namespace qv {

class Animator;
class CanvasStage;
class Image;
class Label;

// One way to lay out the result of a won level.
class WinPanelReferences : public Component {
 public:
  static void Describe(ClassDescription& is);

  // What the level has brought. Of more rewards than it has places for, the first ones.
  void ShowRewards(const std::string& noRewardKey) const;
  void ShowTier() const;

  std::string id;
  Ref<Label> levelCompleteLabel;
  Ref<Label> tierLabel;
  Ref<SceneObject> expertStar;  // joins the first when the level has been won both ways
  Ref<Label> scoreCounter;
  Ref<Animator> buttonCollectAnimator;
  std::vector<Ref<Label>> rewardsText;
  std::vector<Ref<Image>> rewardsIcon;
  Ref<Label> singleRewardText;
  Ref<Image> singleRewardIcon;
  Ref<Label> noRewardText;
  Ref<SceneObject> separator;
};

// The level is won: its score counts up over its rewards, under confetti. All of it has been saved before.
class WinPanelWindowLogic : public GamePanelWindowLogic {
 public:
  static constexpr const char* NORMAL_PANEL_ID = "NORMAL_PANEL";
  static constexpr const char* MISSION_PANEL_ID = "MISSION_PANEL";
  static void Describe(ClassDescription& is);

  inline static Event<> OnWinPopupShowed;
  inline static Event<> OnWinExit;
  inline static Event<>& OnWinCustom = ILevelInterface::OnWinCustom;

  void WindowPreShow(Window& window, bool forward) override;
  void WindowShown(Window& window) override;
  void WindowPreHide(Window& window, bool forward) override;

  // The same level again, at the difficulty that is due now.
  void Retry() override;
  // To the hub, unless the level has an exit of its own.
  void Exit() override;

  std::vector<Ref<WinPanelReferences>> winPanels;
  Ref<SceneObject> missionGO;
  Ref<Label> missionTileAmountLabel;
  Ref<Image> missionTileIcon;
  Ref<SceneObject> retryButton;
  std::string noRewardStringText = "winpopup_no_rewards";
  Ref<SceneObject> confetiPrefab;
  Ref<CanvasStage> confetiPosition;
  std::string myCountAudioEvent = "UI_Counting";

 private:
  void SetUp();
  void ChoosePanel(const std::string& id);
  Routine CountScore();

  Ref<WinPanelReferences> appliedPanel;
};

}  // namespace qv
