#pragma once

#include "levelflow/ILevelInterface.h"
#include "screens/level/popups/GamePanelWindowLogic.h"

namespace qv {

class Animator;
class CanvasStage;
class Image;
class Label;

// One of the layouts for the result of a won level.
class WinPanelReferences : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Shows the rewards for the level. If there are more than fit, shows the first ones.
  void ShowRewards(const std::string& noRewardKey) const;
  void ShowTier() const;

  std::string id;
  Ref<Label> levelCompleteLabel;
  Ref<Label> tierLabel;
  // The second star, shown after a win at expert difficulty. Levels with only one tier always show it,
  // because a single win earns both stars there.
  Ref<SceneObject> expertStar;
  Ref<Label> scoreCounter;
  Ref<Animator> buttonCollectAnimator;
  std::vector<Ref<Label>> rewardsText;
  std::vector<Ref<Image>> rewardsIcon;
  Ref<Label> singleRewardText;
  Ref<Image> singleRewardIcon;
  Ref<Label> noRewardText;
  Ref<SceneObject> separator;
};

// Shows the result of a won level: its score counts up above the rewards, under confetti. Everything has been
// saved already.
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

  // Restarts the level, at expert difficulty if it has one.
  void Retry() override;
  // Returns to the hub, unless the level has a custom exit.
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
