/*
 * Steps that present rewards, tutorials, promotions, the rating popup, the end of a chapter and
 * the next level. They start work in other controllers and end in one of three ways: on an event
 * of that controller, when a window is shown or hidden, or directly after the call. CheckCondition
 * tests what Action relies on, such as the tutorials component being present.
 */
#include "map/flow/NewsSteps.h"

#include "app/PlayerSave.h"
#include "app/device/AppRater.h"
#include "data/config/DataConf.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/rewards/RewardController.h"
#include "map/nodes/AbstractLevelButton.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

namespace {

// Looks the component up on each call and returns null if the root object has none.
IMapTutorials* MapTutorials() { return QVManager::Instance()->Object().Find<IMapTutorials>(); }

PromotionsController& Sales() { return *QVManager::Instance()->promotionsController; }

}  // namespace

void ShowRewards::Describe(ClassDescription& is) { is.Named("ShowRewards"); }

void ShowRewards::Action() {
  LockInput();
  // Subscribe before CheckRewards, so that a completion raised during that call is not missed.
  CompleteOn(RewardController::OnRewardsCompleted);
  QVManager::Instance()->rewardController->CheckRewards(PlayerSave::Card().user.GetCurrentMap());
}

void ShowTutorial::Describe(ClassDescription& is) { is.Named("ShowTutorial"); }

bool ShowTutorial::CheckCondition() { return MapTutorials() && MapTutorials()->HasMapTutorialsToShow(); }

void ShowTutorial::Action() {
  CompleteOn(MapTutorials()->OnFinishRunningTutorials);
  MapTutorials()->ExecuteMapTutorials();
}

// ---- Promotions and ratings ----

void ShowMapPromotionInterstitial::Describe(ClassDescription& is) {
  is.Named("ShowMapPromotionInterstitial");
  is.Field("preregistrationId", &ShowMapPromotionInterstitial::preregistrationId);
}

void ShowMapPromotionInterstitial::Init() { Sales().RequestMapPromotions(); }

// Also true while contents are still loading, when it isn't known yet whether there is anything to
// open. OpenWhenLoaded decides that later.
bool ShowMapPromotionInterstitial::CheckCondition() {
  return Sales().MapContentToLoad() > 0 || !Sales().MapInterstitials().empty();
}

// Waits until the contents of the promotions have been loaded from their bundles, which takes some frames.
Routine ShowMapPromotionInterstitial::OpenWhenLoaded() {
  while (Sales().MapContentToLoad() > 0) co_await NextFrame();
  // Loading may end without any interstitial. Finish here, because there is no window to wait for.
  if (Sales().MapInterstitials().empty()) co_return ActionCompleted();
  OpenUntilHidden(preregistrationId, [] { Sales().LaunchMapInterstitials(); });
}

void ShowMapPromotionButton::Describe(ClassDescription& is) { is.Named("ShowMapPromotionButton"); }

bool ShowMapPromotionButton::CheckCondition() { return !Sales().MapButtons().empty(); }

void ShowMapPromotionButton::Action() {
  Sales().LaunchMapButton();
  ActionCompleted();
}

void ShowRate::Describe(ClassDescription& is) { is.Named("ShowRate"); }

bool ShowRate::CheckCondition() { return Map().isWinBlackboardCached && AppRater::IsTimeToShowRate(); }

void ShowRate::Action() { OpenUntilHidden(WindowId::RatePopup, AppRater::ShowRate); }

// ---- The end of a chapter ----

bool ChapterEndStep::IsEndOfGame() {
  const ComingSoonSettings& end = DataConf::active.settings.comingSoonSettings;
  // A negative number, or one above the node count, stands for the chapter's last level. With 40
  // nodes, -1 and 60 both give level 40, while 25 stays 25.
  const bool isLast = end.levelNumber < 0 || end.levelNumber > NodeCount();
  return end.chapterName == Chapter() && PlayedLevel() == (isLast ? NodeCount() : end.levelNumber);
}

void ShowComingSoon::Describe(ClassDescription& is) { is.Named("ShowComingSoon"); }

void ShowComingSoon::Action() {
  // Raised before the popup opens, so listeners are told even if it never appears.
  OnMapCompleted(Chapter());
  OpenUntilShown({WindowId::ComingSoonPopup},
                 [] { WindowManager::Instance()->NavigateTo(WindowId::ComingSoonPopup); });
}

void ShowNextPlanet::Describe(ClassDescription& is) { is.Named("ShowNextPlanet"); }

void ShowNextPlanet::Action() {
  OnMapCompleted(Chapter());
  const ChapterSettings* settings = DataConf::active.progression.GetChapterInfo(Chapter());
  // Without a next chapter there is nothing to show, so log it and finish the step. The flow would
  // otherwise wait for a popup that isn't opened. OnMapCompleted has already been raised by then.
  if (!settings || settings->nextChapter.empty()) {
    LogError("Planet name mistmach.");
    return ActionCompleted();
  }
  // Capturing the pointer is enough, because Open calls this function before it returns and
  // doesn't keep it.
  OpenUntilShown({WindowId::NextPlanetPopup}, [settings] {
    WindowManager::Instance()->NavigateTo(WindowId::NextPlanetPopup,
                                          WindowViewConfiguration::With(settings->nextChapter));
  });
}

// ---- The next level ----

void ShowNextLevelInfo::Describe(ClassDescription& is) {
  is.Named("ShowNextLevelInfo");
  is.Field("nextLevelInfoID", &ShowNextLevelInfo::nextLevelInfoID);
}

Routine ShowNextLevelInfo::OfferNextLevel() {
  // NextLevel limits the index to the nodes of this map, so after the last level the same level is
  // offered again.
  co_await Map().OfferLevel(NextLevel().index, nextLevelInfoID);
  while (!WindowManager::Instance()->IsReady()) co_await NextFrame();  // until the popup has opened
  ActionCompleted();
}

}  // namespace qv
