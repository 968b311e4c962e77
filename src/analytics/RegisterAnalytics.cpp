/*
 * Adds the analytics component classes to the shared registry, ClassRegistry<Component>::All(),
 * through chained Add calls. The function itself creates no component and sends no report. Both
 * statements write to the same registry, so the classes in the second list are registered just as
 * the first ones are. No class occurs in both lists.
 */
#include "analytics/RegisterAnalytics.h"

#include "analytics/backends/AnalyticsManager.h"
#include "analytics/backends/AnalyticsQEL.h"
#include "analytics/funnel/FTUEAnalyticsController.h"
#include "analytics/funnel/LevelSenders.h"
#include "analytics/funnel/Senders.h"
#include "analytics/funnel/SilentControllers.h"
#include "analytics/hub/LevelReporter.h"
#include "analytics/hub/PaymentReporter.h"
#include "analytics/hub/Reporters.h"
#include "analytics/marketing/PelmarManager.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterAnalytics() {
  // The class is a template argument of Add, so the header of a new entry belongs among the
  // includes above. AnalyticsPelmar and AnalyticsQEL have no entry, because AnalyticsManager::Init
  // creates them itself with std::make_unique. QELComponent, which AnalyticsQEL adds to an object
  // in the World, does have one.
  ClassRegistry<Component>::All()
      .Add<AnalyticsManager>()
      .Add<QELComponent>()
      .Add<PlayerContext>()
      .Add<AnalyticsWrapperController>()
      .Add<LevelReporter>()
      .Add<MissionReporter>()
      .Add<EconomyReporter>()
      .Add<PaymentReporter>()
      .Add<MarketingReporter>()
      .Add<ScreenReporter>()
      .Add<FTUEAnalyticsController>()
      .Add<AwakeFTUEAnalyticsSender>()
      .Add<StartSplashesFTUEAnalyticsEventSender>()
      .Add<FinishSplashesFTUEAnalyticsEventSender>()
      .Add<LoadingScreenStartFTUEAnalyticsSender>()
      .Add<LevelButtonFTUEAnalyticsEventSender>()
      .Add<OpenLevelInfoFTUEAnalyticsSender>()
      .Add<LevelPlayFTUEAnalyticsEventSender>()
      .Add<ClosePopUpFTUEAnalyticsSender>()
      .Add<FinishTutorialItemFTUEAnalyticsEventSender>()
      .Add<FinishTutorialStepFTUEAnalyticsEventSender>()
      .Add<MissionCharacterLevelUpCompletedFTUEAnalyticsSender>()
      .Add<MissionCollectRewardFTUEAnalyticsSender>()
      .Add<MissionRewardShowedFTUEAnalyticsSender>()
      .Add<LevelWinFTUEAnalyticsEventSender>()
      .Add<BoardCompletedFTUEAnalyticsEventSender>()
      .Add<CollectLevelFTUEAnalyticsSender>()
      .Add<PowerUpUsingFTUEAnalyticsEventSender>()
      .Add<TileUsingFTUEAnalyticsEventSender>()
      .Add<MatchFTUEAnalyticsEventSender>()
      .Add<BrivoPowerUpActivateFTUEAnalyticsEventSender>()
      .Add<FinishLevelTutorialStepFTUEAnalyticsEventSender>();

  // Not used by the game yet.
  ClassRegistry<Component>::All()
      .Add<QELAnalyticsAutoLog>()
      .Add<PelmarManager>()
      .Add<BoardFTUEAnalyticsController>()
      .Add<MapFTUEAnalyticsController>()
      .Add<HomeMainPlayFTUEAnalyticsEventSender>()
      .Add<UIButtonFTUEAnalyticsEventSender>()
      .Add<SelectMapFTUEAnalyticsEventSender>()
      .Add<LoadedNextLevelFromTutorialFTUEAnalyticsSender>();
}

}  // namespace qv
