#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/bundles/BundleHandle.h"
#include "platform/content/BundleManifest.h"
#include "platform/object/World.h"

namespace qv {

// Downloads and opens asset bundles. The server's manifest lists the available bundles with their hashes. It
// is cached on disk, so that the game can start offline. A bundle is only downloaded if its hash has changed.
// Simultaneous requests for a bundle share one download, and each caller gets its own handle.
//
// Bundles may be republished while the game is running. Therefore, if a download does not match the manifest,
// the manifest is fetched again. If it lists a new hash, the bundle and its dependencies are downloaded once
// more.
class AssetBundleDownloadManager : public WorldSubsystem {
 public:
  explicit AssetBundleDownloadManager(World& world);

  static AssetBundleDownloadManager& Current() { return World::Current().Get<AssetBundleDownloadManager>(); }

  // ---- Bundles ----

  // Starts loading a bundle and its dependencies. If the download fails, an older version is opened instead
  // if there is one on disk. The next call after a failure tries again.
  static BundleHandle LoadAssetBundle(const std::string& name);

  // Like LoadAssetBundle, but if any version of the bundle is on disk, opens it before returning.
  static BundleHandle LoadAssetBundleAtOnce(const std::string& name);

  // Whether the bundle has been downloaded, in this run or an earlier one.
  static bool IsDownloaded(const std::string& name);

  // Cancels all downloads. The handles report an error, but no events are raised.
  void StopDownloads();

  // The preferred variants, best first. They determine which variant is used if a bundle has several, such as
  // "music.high" and "music.low".
  std::vector<std::string> ActiveVariants;
  std::string RemapVariantName(const std::string& name);

  // ---- Source ----

  // Sets where bundles come from: the URL of the server's bundle folder, or a folder of the game's content
  // with the same layout.
  void SetSourceAssetBundleURL(std::string address);
  void SetSourceAssetBundleDirectory(const std::string& relativePath);
  const std::string& BaseDownloadingURL() const { return baseDownloadingURL; }

  // Whether no source has been set. In that case, bundles are opened directly from content/bundles, and all
  // of them count as downloaded. This allows a level or window to run without the rest of the game.
  bool SimulateAssetBundleInEditor() const { return baseDownloadingURL.empty(); }

  // ---- Manifest ----

  // Starts downloading the manifest. The current one stays in use until a valid new one has arrived.
  void Initialize();
  bool IsFetchingManifest() const { return manifestDownload != nullptr; }

  // Returns the current manifest. If none has been downloaded in this run, returns the one stored by an
  // earlier run, or null if there has never been one.
  const BundleManifest* AssetBundleManifestObject();
  // False once the manifest has been downloaded. Initialize resets this to true.
  bool isLocalManifest = true;

  // ---- Events; for the manifest, the bundle name is PLATFORM_NAME ----

  inline static Event<const std::string&> OnAssetBundleInitialized;  // a bundle has been requested
  inline static Event<const std::string&> OnAssetBundleDownloaded;
  // Raised with the name of a bundle and an error message.
  inline static Event<const std::string&, const std::string&> OnAssetBundleError;
  inline static Event<const std::string&> OnAssetBundleView;  // the player has to wait for this bundle

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 private:
  void Gather(BundleHandle::Load& load, const std::string& name);
  std::shared_ptr<LoadedAssetBundle> Fetch(const std::string& name);
  void Send(const std::shared_ptr<LoadedAssetBundle>& loaded, const BundleManifest::Entry& entry);
  void Finish(const std::shared_ptr<LoadedAssetBundle>& loaded);
  void Fail(LoadedAssetBundle& loaded, const std::string& error);
  void FinishManifest();
  void RetryDeferred();
  void ResumeWaiters();

  World& world;
  std::string baseDownloadingURL;
  std::optional<BundleManifest> manifest;
  std::unique_ptr<WebRequest> manifestDownload;

  std::map<std::string, std::weak_ptr<LoadedAssetBundle>> bundles;
  // Running downloads; they are completed even if no handle is left.
  std::vector<std::shared_ptr<LoadedAssetBundle>> downloading;
  // Failed downloads that will be retried if the new manifest lists another hash.
  std::vector<std::shared_ptr<LoadedAssetBundle>> deferred;
  std::vector<std::weak_ptr<BundleHandle::Load>> awaited;
};

}  // namespace qv
