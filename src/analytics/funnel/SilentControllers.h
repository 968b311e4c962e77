#pragma once

// Components that store the funnel steps of boards and maps as settings. They don't send anything: the steps
// are sent by the components in Senders.h and LevelSenders.h.

#include "analytics/hub/AnalyticsWrapperController.h"
#include "board/AbstractBoardController.h"
#include "tutorials/ftue/FTUEController.h"

namespace qv {

class BoardFTUEAnalyticsController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  static AnalyticsWrapperController* GetAnalyticsController() {
    return AnalyticsWrapperController::Current();
  }

  std::vector<FTUEStepIdByTileType> tilesUseStepIds;
};

class MapFTUEAnalyticsController : public Component {
 public:
  static constexpr const char* PP_ROOT_LEVEL_BUTTON_PUSHED_TIMES = "FTUELevelButtonPushedTimes";

  static void Describe(ClassDescription& is);

  static AnalyticsWrapperController* GetAnalyticsController() {
    return AnalyticsWrapperController::Current();
  }
  static int GetLevelButtonPushedTimes(int levelNumber);
  static void SaveLevelButtonPushedTimes(int levelNumber, int times);

  std::vector<FTUEStepIdByLevelNumber> levelsButtonSteps;

 private:
  static std::string GetParamName(int levelNumber) {
    return Format("{}_{}", PP_ROOT_LEVEL_BUTTON_PUSHED_TIMES, levelNumber);
  }
};

}  // namespace qv
