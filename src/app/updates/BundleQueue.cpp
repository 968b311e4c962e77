#include "app/updates/BundleQueue.h"

#include "app/device/DiskSpacePlugin.h"
#include "app/device/NoSpaceDialog.h"
#include "core/GameNames.h"
#include "core/bundles/TobrinAssetBundleManager.h"
#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "platform/content/Bundle.h"
#include "platform/services/Connection.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

// Returns the size of a bundle, or 0 if it does not have to be downloaded. After an update of the game,
// bundles are no longer marked as downloaded, but most of them are still on disk, so check the cache as well.
long long MissingMegabytes(const std::string& bundle) {
  const BundleManifest* manifest = AssetBundleDownloadManager::Current().AssetBundleManifestObject();
  const BundleManifest::Entry* entry = manifest ? manifest->Find(bundle) : nullptr;
  const bool isThere = AssetBundleDownloadManager::IsDownloaded(bundle) ||
                       (entry && World::Current().Get<BundleCache>().IsIntact(entry->hash));
  return isThere ? 0 : DataConf::active.assetBundles.GetSizeOfABundle(bundle);
}

}  // namespace

void BundleQueue::LoadBundles(const std::vector<std::string>& names) {
  for (const std::string& name : names) {
    if (isDownloading && name == currentBundle) isAskedAgain = true;
    if (listDownloaded.contains(name)) continue;
    std::erase(listToDownload, name);
    listToDownload.push_front(name);
  }
  if (isDownloading || listToDownload.empty() || url.empty()) return;
  if (!isConnected) {
    host.Start(InitializeAssetsBundles());
    return;
  }
  if (!host.GetWorld().Get<Connection>().CanReach(url))
    return AssetBundleDownloadManager::OnAssetBundleError("Manifest", "No network connection");
  const std::string next = listToDownload.front();
  if (!HasSpaceFor(next)) return;

  listToDownload.pop_front();
  listDownloaded.insert(next);
  isDownloading = true;
  currentBundle = next;
  isAskedAgain = false;
  host.Start(TobrinAssetBundleManager::Instance()->LoadAssetBundlesIfNeeded(
      {next}, [this](const std::string& name, bool isStored) { HandleOnDone(name, isStored); }));
}

bool BundleQueue::HasSpaceFor(const std::string& name) const {
  if (DiskSpacePlugin::AvailableSpaceMb() >= static_cast<float>(MissingMegabytes(name))) return true;
  // Report the space needed for the whole queue. Otherwise the next bundle would trigger the same message
  // again.
  long long megabytes = 0;
  for (const std::string& waiting : listToDownload) megabytes += MissingMegabytes(waiting);
  ShowNoSpaceForBundles(megabytes);
  AssetBundleDownloadManager::OnAssetBundleError("Storage", "Not enough space, bundles auto cancelled");
  return false;
}

void BundleQueue::HandleOnDone(const std::string& name, bool isStored) {
  isDownloading = false;
  if (isStored) {
    Preferences::All().SetInt(name, 1);
    if (const BundleManifest* manifest = AssetBundleDownloadManager::Current().AssetBundleManifestObject())
      for (const std::string& dependency : manifest->AllDependencies(name))
        Preferences::All().SetInt(dependency, 1);
    if (!savingMarks.IsRunning()) savingMarks = host.Start(SaveDownloadMarks());
    OnAssetBundleDownloaded(name);
  } else {
    listDownloaded.erase(name);
    // If the bundle was requested again during the failed download, try once more.
    if (isAskedAgain) return LoadBundles({name});
    OnAssetBundleFailed(name);
  }
  LoadBundles();
}

// Waits until all downloaded bundles have been written to disk, and then saves the preferences that mark them
// as downloaded.
Routine BundleQueue::SaveDownloadMarks() {
  while (!Files::IsWritten()) co_await NextFrame();
  Preferences::All().Save();
}

Routine BundleQueue::InitializeAssetsBundles() {
  if (isConnected || tryToConnect) co_return;
  tryToConnect = true;
  const auto note = [this](bool hasManifest) { isConnected = hasManifest; };
  co_await TobrinAssetBundleManager::Instance()->Initialize(url + GameNames::BUNDLES_FOLDER_ONLINE, false,
                                                            note);
  Debug::Log(isConnected ? "ASSET BUNDLE INITIALIZED" : "ASSET BUNDLE NOT INITIALIZED");
  if (isConnected)
    LoadBundles();
  else
    AssetBundleDownloadManager::OnAssetBundleError("Manifest", "Asset Bundle is not Initialized");
  tryToConnect = false;
}

}  // namespace qv
