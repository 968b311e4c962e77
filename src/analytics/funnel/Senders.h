#pragma once

// Senders for funnel steps outside of levels.

#include "analytics/funnel/AbstractFTUEAnalyticsEventSender.h"
#include "ui/windows/WindowId.h"

namespace qv {

// Sends its funnel step as soon as the sender is created.
class AwakeFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Sends its funnel step when the game is ready and the splash screens start.
class StartSplashesFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Sends its funnel step when the splash screens have finished.
class FinishSplashesFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Sends its funnel step when the play button of the title screen is pressed.
class HomeMainPlayFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Sends its funnel step when the button on its own object is pressed.
class UIButtonFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Sends its funnel step when the loading screen appears. If sceneFrom is set, only when leaving that scene.
class LoadingScreenStartFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string sceneFrom;
  bool ignoreAdditiveScenes = true;

 private:
  static constexpr const char* IGONED_SCENE = "9_Empty";

  std::string lastLoadedSceneName;
};

// Sends its funnel step when the given planet is selected in the hub.
class SelectMapFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string mapName;
};

// Sends its funnel step when a level's pin on the map has been pressed the given number of times. The count
// is saved.
class LevelButtonFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  int levelNumber = 0;
  int times = 1;
};

// Sends its funnel step when the popup of the given level opens.
class OpenLevelInfoFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  int levelNumber = 0;
};

// Sends its funnel step when the play button of a level's popup has been pressed the given number of times.
// The count is saved.
class LevelPlayFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  bool getLevelFromGameObjectName = true;
  int levelNumber = 0;
  int times = 1;
};

// Sends its funnel step when a tutorial leads directly into the given level.
class LoadedNextLevelFromTutorialFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  bool getLevelFromGameObjectName = true;
  int levelNumber = 0;
};

// Sends its funnel step when the given popup has closed, in any scene.
class ClosePopUpFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  WindowId popUpId = WindowId::None;
};

// Sends its funnel step when the given tutorial ends.
class FinishTutorialItemFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string tutorialGroupId;
};

// Sends its funnel step when the given step of the given tutorial ends.
class FinishTutorialStepFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string tutorialGroupId;
  int stepNumber = 0;
  int parentIndex = 1;
};

// Sends its funnel step when a reward of this character has been collected, even if the character did not
// reach a new level.
class MissionCharacterLevelUpCompletedFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string characterName;
};

// Sends its funnel step when the reward of the given mission is collected.
class MissionCollectRewardFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string missionId;
};

// Sends its funnel step when the reward of the given mission has been shown.
class MissionRewardShowedFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string missionId;
};

}  // namespace qv
