#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "core/bundles/AssetBundleDownloadManager.h"

namespace qv {

// Takes single things and scenes out of bundles, for those who don't want to hold a BundleHandle themselves.
// It keeps a bundle open until one scene replaces the others; that of a scene, until the scene is closed.
// Every routine answers, also when it fails.
//
//   const Template* puppet = nullptr;
//   auto take = [&](const Template* found) { puppet = found; };
//   auto* bundles = TobrinAssetBundleManager::Instance();
//   co_await bundles->LoadAssetAsync<Template>("characters/drevvik", "Drevvik", take);
class TobrinAssetBundleManager : public PersistentSingleton<TobrinAssetBundleManager> {
 public:
  using ProgressCallback = std::function<void(const std::string& bundle, float progress)>;
  using DoneCallback = std::function<void(const std::string& bundle, bool isStored)>;

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Fetches the manifest from this address, or from this folder of the game's content. The answer is false
  // offline and after eight seconds; the manifest that was kept serves until a new one comes.
  Routine Initialize(std::string bundleURL, bool isInternal, std::function<void(bool)> callback);

  // There is a manifest, be it that of an earlier run.
  bool ManifestDownloaded() const;
  bool SimulateAssetBundleInEditor() const;

  // Stores bundles for later, one after the other, and leaves them closed.
  Routine LoadAssetBundlesIfNeeded(std::vector<std::string> assetBundles, DoneCallback callback,
                                   ProgressCallback progressCallback = {});

  // The template, sprite, sound or record of this name. Null if there is none, or if the bundle has yet to
  // travel, which it then begins to.
  template <class Kind>
  const Kind* LoadAsset(const std::string& bundleName, const std::string& assetName) {
    BundleHandle bundle = OpenAtOnce(bundleName, assetName);
    return Take<Kind>(bundleName, std::move(bundle), assetName);
  }

  // The same in a later frame, once the bundle is there.
  template <class Kind>
  Routine LoadAssetAsync(std::string bundleName, std::string assetName,
                         std::function<void(const Kind*)> callback, ProgressCallback progressCallback = {}) {
    BundleHandle bundle = AssetBundleDownloadManager::LoadAssetBundle(bundleName);
    co_await Follow(&bundle, bundleName, progressCallback);
    callback(Take<Kind>(bundleName, std::move(bundle), assetName));
  }

  // Loads a scene of a bundle, and says whether it is there.
  Routine LoadLevelAsync(std::string assetBundleName, std::string levelName, bool isAdditive,
                         ProgressCallback progressCallback = {}, std::function<void(bool)> callback = {});

  // Somebody waits for a bundle.
  bool Downloading() const { return waiting > 0; }
  void StopDownloads();
  void PauseDownloads() { StopDownloads(); }

  // Lets go of the bundles that single things were taken from.
  void ClearDictionaryOfLoadedAssets() { bundlesOfAssets.clear(); }

 private:
  template <class Kind>
  const Kind* Take(const std::string& bundleName, BundleHandle bundle, const std::string& assetName) {
    const Kind* asset = bundle.Find<Kind>(assetName);
    if (asset) bundlesOfAssets[bundleName] = std::move(bundle);
    return asset;
  }
  BundleHandle OpenAtOnce(const std::string& bundleName, const std::string& assetName);
  Routine Follow(const BundleHandle* bundle, std::string name, ProgressCallback progressCallback);
  Routine OpenScene(BundleHandle bundle, std::string levelName, LoadMode mode);

  std::map<std::string, BundleHandle> bundlesOfAssets;  // by the bundle's name
  std::map<std::string, BundleHandle> bundlesOfScenes;  // by the scene's
  int waiting = 0;
};

}  // namespace qv
