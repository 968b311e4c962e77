/*
 * Runs the content updates in order around one shared url: local files first, then newer server
 * files within a time limit, then level packs and bundles. InitComponent sets the url; bundles
 * requested before that wait in the queue.
 */
#include "app/updates/BundlesController.h"

#include "app/QVManager.h"
#include "app/updates/ExternalDataController.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "data/config/DataConf.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

namespace {

constexpr float MAX_TIMEOUT = 10;

}  // namespace

void BundlesController::Describe(ClassDescription& is) { is.Named("BundlesController"); }

BundlesController* BundlesController::Current() {
  // Also returns null if the manager has no externalDataController.
  const QVManager* root = QVManager::Current();
  return root && root->externalDataController ? root->externalDataController->bundlesController.Get()
                                              : nullptr;
}

void BundlesController::WhenCreated() {
  AssetsBundles::OnBundlesWanted.Subscribe(this, [this](const auto& names) { LoadBundles(names); });
  AssetsBundles::OnBundleMissing.Subscribe(
      this, [](const std::string& name) { AssetBundleDownloadManager::OnAssetBundleView(name); });
}

Routine BundlesController::InitComponent(std::string contentRoot) {
  // ContentUpdater and BundleQueue hold references to this string, so both see the new value.
  url = std::move(contentRoot);
  AssetBundleDownloadManager::Current().SetSourceAssetBundleURL(url + GameNames::BUNDLES_FOLDER_ONLINE);
  // This may restore built-in files, so it has to run before LoadLocalData reads them.
  CheckLocalFiles();
  LoadLocalData();

  const Clock& clock = GetWorld().clock;
  // One limit covers all the downloads together: started at 50, the wait ends after 60.
  const double end = clock.realTime + MAX_TIMEOUT;
  RoutineRef updating = Start(DownloadUpdates());
  while (updating.IsRunning() && clock.realTime <= end) co_await NextFrame();
  updating.Stop();
}

Routine BundlesController::LoadOnlineData() {
  co_await DownloadLevels();
  co_await InitializeAssetsBundles();
}

void BundlesController::AutoLoadBundles() {
  const QVMemoryCard& card = *QVManager::Instance()->memoryCard;
  DataConf::active.assetBundles.AutoLoadBundles(card.user.GetCurrentMap(), [&](const std::string& chapter) {
    return card.progression.FarthestLevelFinished(chapter, GameNames::CORE_MEMORY_KEY);
  });
}

void BundlesController::WhenPaused(bool isPaused) {
  // AutoLoadBundles dereferences the manager's memory card, so resuming before IsReady requests
  // nothing.
  if (!isPaused && QVManager::IsReady()) AutoLoadBundles();
}

}  // namespace qv
