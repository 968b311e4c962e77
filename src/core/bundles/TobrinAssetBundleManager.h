#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "core/bundles/AssetBundleDownloadManager.h"

namespace qv {

// Loads single assets and scenes from bundles, for callers that don't want to keep a BundleHandle. A bundle
// from which assets were loaded stays open until a new scene has replaced all others. The bundle of a scene
// stays open until that scene is unloaded. All coroutines call back even if they fail.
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

  // Downloads the manifest from this URL or, if isInternal is set, reads it from this folder of the game's
  // content. Calls back with false if there is no network, the download fails or it takes longer than eight
  // seconds. Until a new manifest has arrived, the stored one is used.
  Routine Initialize(std::string bundleURL, bool isInternal, std::function<void(bool)> callback);

  // Whether a manifest is available, even if it was stored by an earlier run.
  bool ManifestDownloaded() const;
  bool SimulateAssetBundleInEditor() const;

  // Downloads bundles one after the other and stores them on disk without keeping them open.
  Routine LoadAssetBundlesIfNeeded(std::vector<std::string> assetBundles, DoneCallback callback,
                                   ProgressCallback progressCallback = {});

  // Returns the template, sprite, sound or record with this name, or null if there is none. If the bundle has
  // not been downloaded yet, starts the download and returns null.
  template <class Kind>
  const Kind* LoadAsset(const std::string& bundleName, const std::string& assetName) {
    BundleHandle bundle = OpenAtOnce(bundleName, assetName);
    return Take<Kind>(bundleName, std::move(bundle), assetName);
  }

  // Like LoadAsset, but waits for the bundle to be downloaded and calls back in a later frame.
  template <class Kind>
  Routine LoadAssetAsync(std::string bundleName, std::string assetName,
                         std::function<void(const Kind*)> callback, ProgressCallback progressCallback = {}) {
    BundleHandle bundle = AssetBundleDownloadManager::LoadAssetBundle(bundleName);
    co_await Follow(&bundle, bundleName, progressCallback);
    callback(Take<Kind>(bundleName, std::move(bundle), assetName));
  }

  // Loads a scene from a bundle. Calls back with true if the scene has been loaded.
  Routine LoadLevelAsync(std::string assetBundleName, std::string levelName, bool isAdditive,
                         ProgressCallback progressCallback = {}, std::function<void(bool)> callback = {});

  // Whether any coroutine of this class is waiting for a bundle.
  bool Downloading() const { return waiting > 0; }
  void StopDownloads();
  void PauseDownloads() { StopDownloads(); }

  // Closes the bundles from which single assets were loaded.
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

  std::map<std::string, BundleHandle> bundlesOfAssets;  // keyed by bundle name
  std::map<std::string, BundleHandle> bundlesOfScenes;  // keyed by scene name
  int waiting = 0;
};

}  // namespace qv
