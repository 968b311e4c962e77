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

// Fetches and opens bundles. The server's manifest says which there are, and in what version; it is kept for
// starts without a network, and a bundle travels only when it has changed. However many ask for a bundle, it
// is fetched once, and each gets a handle of their own.
//
// They may be published anew while the game is open. So if a bundle does not come as the manifest says, that
// is asked for again, and if it has changed, the bundle and all that belongs to it are fetched once more.
class AssetBundleDownloadManager : public WorldPart {
 public:
  explicit AssetBundleDownloadManager(World& world);

  static AssetBundleDownloadManager& Current() { return World::Current().Get<AssetBundleDownloadManager>(); }

  // ---- Bundles ----

  // Begins to fetch a bundle and what it needs. After a failure the next call tries anew; if an older version
  // has been downloaded before, that one is opened in the meantime.
  static BundleHandle LoadAssetBundle(const std::string& name);

  // The same without waiting for the next frame: what has been downloaded before, in whatever version, is
  // open when this returns.
  static BundleHandle LoadAssetBundleAtOnce(const std::string& name);

  // The bundle has been stored, now or in an earlier run.
  static bool IsDownloaded(const std::string& name);

  // Drops all that is on its way, without any event. Its handles say that it failed.
  void StopDownloads();

  // Of several forms of one bundle, such as "music.high" and "music.low", the one that stands first here.
  std::vector<std::string> ActiveVariants;
  std::string RemapVariantName(const std::string& name);

  // ---- Where they come from ----

  // The address of the server's folder of bundles, or a folder of the game's own content that holds the same.
  void SetSourceAssetBundleURL(std::string address);
  void SetSourceAssetBundleDirectory(const std::string& relativePath);
  const std::string& BaseDownloadingURL() const { return baseDownloadingURL; }

  // As long as there is no source, bundles are opened where they stand in content/bundles, and all count as
  // downloaded. So a level or a window has its pictures without the rest of the game around it.
  bool SimulateAssetBundleInEditor() const { return baseDownloadingURL.empty(); }

  // ---- The manifest ----

  // Begins to fetch it. The one in use stays until a sound one has arrived.
  void Initialize();
  bool IsFetchingManifest() const { return manifestDownload != nullptr; }

  // The one in use, else the one that was kept; null if there has never been any.
  const BundleManifest* AssetBundleManifestObject();
  // The server has not confirmed the one in use in this run.
  bool isLocalManifest = true;

  // ---- What happens ----

  inline static Event<const std::string&> OnAssetBundleInitialized;  // somebody asks for this bundle
  inline static Event<const std::string&> OnAssetBundleDownloaded;
  inline static Event<const std::string&, const std::string&> OnAssetBundleError;  // the bundle, and why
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
  void TryDoubtfulAgain();
  void WakeThoseWhoWait();

  World& world;
  std::string baseDownloadingURL;
  std::optional<BundleManifest> manifest;
  std::unique_ptr<WebRequest> manifestDownload;

  std::map<std::string, std::weak_ptr<LoadedAssetBundle>> bundles;
  std::vector<std::shared_ptr<LoadedAssetBundle>> downloading;  // they arrive even if nobody waits any more
  std::vector<std::shared_ptr<LoadedAssetBundle>> doubtful;     // they wait for another manifest
  std::vector<std::weak_ptr<BundleHandle::Load>> awaited;
};

}  // namespace qv
