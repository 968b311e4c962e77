/*
 * Turns window changes, bay state changes, rating prompts and bundle downloads into reports sent
 * through hub. WhenCreated makes the subscriptions, and the handlers then run as those events
 * fire. Window and bay changes both end in SendPageView, which pairs the new screen with
 * player->lastScreenName and then overwrites that field, so each page view names its predecessor.
 * The rating reports read the same field to tell which screen the player was on.
 */
#include "analytics/hub/Reporters.h"
#include "app/device/AppRater.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void ScreenReporter::Describe(ClassDescription& is) {
  is.Extends<Reporter>();
  is.Named("ScreenReporter");
  is.Field("ignoredWindowsIdForPageViewEvent", &ScreenReporter::ignoredWindowsIdForPageViewEvent);
}

template <class Report>
void ScreenReporter::SendDLC(const std::string& dlcId) {
  if (!dlcId.empty()) hub->Send(Report{{player->GetPlayerId(), dlcId}});
}

void ScreenReporter::WhenCreated() {
  // A manager that exists already may have raised its event before this subscription, so it is
  // followed directly.
  if (WindowManager* windows = WindowManager::Current()) Follow(*windows);
  WindowManager::OnAnyInitialized.Subscribe(this, &ScreenReporter::Follow);
  ReportOn(BrivoBayFSM::OnBrivoBayFSMChangedState, &ScreenReporter::HandleOnBrivoBayChangeState);
  ReportOn(AppRater::OnRateShowed, [this] { SendAdRateAction(AD_ACTION_IMPRESSION); });
  ReportOn(AppRater::OnRateClicked, [this] { SendAdRateAction(AD_ACTION_CLICK); });

  using Downloads = AssetBundleDownloadManager;
  ReportOn(Downloads::OnAssetBundleView, &ScreenReporter::SendDLC<Reports::GameAction_View_Dlc>);
  ReportOn(Downloads::OnAssetBundleInitialized, &ScreenReporter::SendDLC<Reports::GameAction_Initiate_Dlc>);
  ReportOn(Downloads::OnAssetBundleDownloaded, &ScreenReporter::SendDLC<Reports::GameAction_Complete_Dlc>);
  ReportOn(Downloads::OnAssetBundleError, [this](const std::string& dlcId, const std::string& reason) {
    if (!dlcId.empty()) hub->Send(Reports::GameAction_Fail_Dlc{{player->GetPlayerId(), dlcId}, reason});
  });
}

void ScreenReporter::Follow(WindowManager& windows) {
  // A scene's first window is already open when its WindowManager raises OnAnyInitialized, so report it here.
  if (hub->IsReady()) SendWindow(windows.CurrentWindow()->Id());
  ReportOn(windows.OnWindowPreShow, [this](Window& window, bool) { SendWindow(window.Id()); });
  ReportOn(windows.OnBack,
           [this](WindowManager::BackResult, WindowId, WindowId current) { SendWindow(current); });
}

void ScreenReporter::SendWindow(WindowId id) {
  // Ignored windows leave lastScreenName untouched too, so the next page view names the screen
  // before them as its predecessor.
  if (std::ranges::count(ignoredWindowsIdForPageViewEvent, id) == 0) SendPageView(NameOf(id));
}

void ScreenReporter::HandleOnBrivoBayChangeState() {
  const BrivoBayFSM* bay = BrivoBayFSM::Current();
  if (!bay) return;
  if (bay->IsFsmInPlanetState()) {
    // Must be saved before SendPageView overwrites lastScreenName. Going from screen "A" to map
    // "M" reports M after A, and unloading then reports A after M.
    brivoBayScreenName = player->lastScreenName;
    SendPageView(player->GetMapId());
  } else if (bay->IsFsmInUnloadingState()) {
    SendPageView(brivoBayScreenName);
  }
}

void ScreenReporter::SendPageView(std::string screenName) {
  // An empty name sends nothing and keeps the previous screen as the predecessor of the next
  // report.
  if (screenName.empty()) return;
  hub->Send(Reports::Page_View{screenName, player->lastScreenName});
  player->lastScreenName = std::move(screenName);
}

void ScreenReporter::SendAdRateAction(const char* action) {
  hub->Send(Reports::AdAction_RateUs{{player->GetPlayerId(), player->lastScreenName, action}});
}

}  // namespace qv
