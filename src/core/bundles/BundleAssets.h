#pragma once

#include <functional>
#include <string>

#include "core/bundles/TobrinAssetBundleManager.h"

namespace qv {

// Loads assets from bundles that have already been downloaded. For any other bundle, these functions return
// null or never call back, and they do not start a download.
class BundleAssets {
 public:
  template <class Kind>
  static const Kind* GetAssetFromBundleSync(const std::string& bundle, const std::string& name) {
    if (!AssetBundleDownloadManager::IsDownloaded(bundle)) return nullptr;
    return TobrinAssetBundleManager::Instance()->LoadAsset<Kind>(bundle, name);
  }

  // Calls back in a later frame, with null if the bundle has no such asset. The callback is dropped if the
  // caller has been destroyed by then, but not if it is only inactive.
  template <class Kind>
  static void GetAssetFromBundleAsync(Ref<Component> caller, std::string bundle, std::string name,
                                      std::function<void(const Kind*)> callback) {
    const auto tell = [caller, callback](const Kind* asset) {
      if (caller) callback(asset);
    };
    TobrinAssetBundleManager::Instance()->Start(WaitGetAssetFromBundleAsync<Kind>(bundle, name, tell));
  }

  // Like GetAssetFromBundleAsync, but can be awaited with co_await.
  template <class Kind>
  static Routine WaitGetAssetFromBundleAsync(std::string bundle, std::string name,
                                             std::function<void(const Kind*)> callback) {
    if (!AssetBundleDownloadManager::IsDownloaded(bundle)) co_return;
    co_await TobrinAssetBundleManager::Instance()->LoadAssetAsync<Kind>(bundle, name, callback);
  }
};

}  // namespace qv
