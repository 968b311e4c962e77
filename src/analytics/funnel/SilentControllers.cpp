/*
 * Exposes the step lists of boards and maps as fields, and keeps the push count of each level
 * button in the preferences, not in the save.
 */
#include "analytics/funnel/SilentControllers.h"

#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"

namespace qv {

void BoardFTUEAnalyticsController::Describe(ClassDescription& is) {
  is.Named("BoardFTUEAnalyticsController");
  is.Field("tilesUseStepIds", &BoardFTUEAnalyticsController::tilesUseStepIds);
}

void MapFTUEAnalyticsController::Describe(ClassDescription& is) {
  is.Named("MapFTUEAnalyticsController");
  is.Field("levelsButtonSteps", &MapFTUEAnalyticsController::levelsButtonSteps);
}

int MapFTUEAnalyticsController::GetLevelButtonPushedTimes(int levelNumber) {
  // Each level has its own key: level 12 uses "FTUELevelButtonPushedTimes_12".
  return Preferences::All().GetInt(GetParamName(levelNumber));
}

void MapFTUEAnalyticsController::SaveLevelButtonPushedTimes(int levelNumber, int times) {
  Preferences::All().SetInt(GetParamName(levelNumber), times);
}

}  // namespace qv
