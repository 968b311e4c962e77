#pragma once

// The moments outside of a level that can be steps of the funnel.

#include "analytics/funnel/AbstractFTUEAnalyticsEventSender.h"
#include "ui/windows/WindowId.h"

namespace qv {

// At once.
class AwakeFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The game is ready, behind the splash.
class StartSplashesFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The splash is over.
class FinishSplashesFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The title's button is pressed.
class HomeMainPlayFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The button on its own object is pressed.
class UIButtonFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The loading screen comes up; if a scene is named, then over that one.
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

// This planet is chosen at the table.
class SelectMapFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string mapName;
};

// A level's pin has been pressed so many times, over all starts of the game.
class LevelButtonFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  int levelNumber = 0;
  int times = 1;
};

// A level's popup opens.
class OpenLevelInfoFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  int levelNumber = 0;
};

// The button of that popup has been pressed so many times, over all starts of the game.
class LevelPlayFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  bool getLevelFromGameObjectName = true;
  int levelNumber = 0;
  int times = 1;
};

// A lesson leads straight into a level.
class LoadedNextLevelFromTutorialFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  bool getLevelFromGameObjectName = true;
  int levelNumber = 0;
};

// This popup has closed, in whatever scene.
class ClosePopUpFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  WindowId popUpId = WindowId::None;
};

// A lesson is over.
class FinishTutorialItemFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string tutorialGroupId;
};

// One step of a lesson is over.
class FinishTutorialStepFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string tutorialGroupId;
  int stepNumber = 0;
  int parentIndex = 1;
};

// The collecting of one of this character's missions is over.
class MissionCharacterLevelUpCompletedFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string characterName;
};

// This mission is collected.
class MissionCollectRewardFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string missionId;
};

// Its reward has been shown.
class MissionRewardShowedFTUEAnalyticsSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string missionId;
};

}  // namespace qv
