#pragma once

#include <string>
#include <vector>

#include "core/GameNames.h"
#include "ui/windows/PopupWindow.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Animator;
class Bar;
class Image;
class Label;
class LevelInfoRewardContainer;
class TargetGoalUIWrapper;
struct CharacterLevelCollectTileMissionData;

// One of the two layouts of a level's popup.
struct LevelInfoPanelReferences {
  static void Describe(ClassDescription& is);

  std::string id;
  Ref<SceneObject> panelGO;
  Ref<Label> levelLabel;
  Ref<TargetGoalUIWrapper> goalsWrapper;
  std::vector<Ref<LevelInfoRewardContainer>> rewardContainers;  // one for each star
};

// What a tap on a level's node opens: the goals, what each star brings, and the button that begins it. The
// node has written the level on the BlackBoard.
class LevelInfoPopUpWindowView : public PopupWindowView {
 public:
  static constexpr const char* NORMAL_PANEL_ID = "NORMAL_LEVEL_INFO";
  static constexpr const char* MISSION_PANEL_ID = "MISSION_LEVEL_INFO";

  static void Describe(ClassDescription& is);

  void Configure();
  void WhenStarted() override;

  // Without a life it offers more instead.
  void PlayLevel();
  void BackButton();

  inline static Event<int> OnPlayLevel;  // with its number in the chapter

  std::vector<LevelInfoPanelReferences> levelInfoPanels;
  Ref<Animator> expertPulsationAnimator;
  std::string sceneToLoad = GameNames::GAME_SCENE;

  // ---- Of a mission that collects tiles in this level ----

  Ref<Image> missionImage;
  Ref<Label> missionExperience;
  Ref<Image> missionTileImage;
  Ref<Bar> missionPercentageBar;
  Ref<Label> missionPercentageLabel;

 private:
  void ApplyPanel(const char* id);
  void ShowLevel();
  void ShowMission(const CharacterLevelCollectTileMissionData& mission);
  int Stars() const;
  void StartLevel();

  std::string chapterName;
  int levelNumber = 0;
  const LevelInfoPanelReferences* appliedLevelInfoPanel = nullptr;
};

// The node's parameters say nothing that the BlackBoard does not.
class LevelInfoPopUpWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
};

// Lets the rewards be heard as they turn up.
class LevelInfoWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  void WindowPreShow(Window& window, bool forward) override;

  std::string rewardsAudioEvent = "UI_RewardCards";
  float timeToSendRewardAudioEvent = 0.5f;
};

}  // namespace qv
