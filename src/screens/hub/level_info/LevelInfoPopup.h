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

// One of the popup's two layouts: with or without a mission.
struct LevelInfoPanelReferences {
  static void Describe(ClassDescription& is);

  std::string id;
  Ref<SceneObject> panelGO;
  Ref<Label> levelLabel;
  Ref<TargetGoalUIWrapper> goalsWrapper;
  std::vector<Ref<LevelInfoRewardContainer>> rewardContainers;  // one per star
};

// The popup that opens when the player taps a level on the map. Shows the goals, the rewards for each star
// and the play button. The level is read from the BlackBoard, where the map has stored it.
class LevelInfoPopUpWindowView : public PopupWindowView {
 public:
  static constexpr const char* NORMAL_PANEL_ID = "NORMAL_LEVEL_INFO";
  static constexpr const char* MISSION_PANEL_ID = "MISSION_LEVEL_INFO";

  static void Describe(ClassDescription& is);

  void Configure();
  void WhenStarted() override;

  // Starts the level, or offers more lives if the player has none.
  void PlayLevel();
  void BackButton();

  inline static Event<int> OnPlayLevel;  // raised with the level's number on its planet

  std::vector<LevelInfoPanelReferences> levelInfoPanels;
  Ref<Animator> expertPulsationAnimator;
  std::string sceneToLoad = GameNames::GAME_SCENE;

  // ---- The mission that collects tiles in this level, if there is one ----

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

// Ignores its parameters, because the BlackBoard already contains the same data.
class LevelInfoPopUpWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
};

// Plays a sound when the rewards appear.
class LevelInfoWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  void WindowPreShow(Window& window, bool forward) override;

  std::string rewardsAudioEvent = "UI_RewardCards";
  float timeToSendRewardAudioEvent = 0.5f;
};

}  // namespace qv
