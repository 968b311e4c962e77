#pragma once

#include <functional>
#include <string>

#include "core/bundles/TobrinAssetBundleManager.h"

namespace qv {

// Takes things out of bundles that have been downloaded, and never sends for one that has not: then there is
// nothing, and no callback.
class BundleAssets {
 public:
  template <class Kind>
  static const Kind* GetAssetFromBundleSync(const std::string& bundle, const std::string& name) {
    if (!AssetBundleDownloadManager::IsDownloaded(bundle)) return nullptr;
    return TobrinAssetBundleManager::Instance()->LoadAsset<Kind>(bundle, name);
  }

  // Calls back in a later frame, with null if the bundle has no such thing; not if the asker has ended by
  // then. It may be inactive.
  template <class Kind>
  static void GetAssetFromBundleAsync(Ref<Component> asker, std::string bundle, std::string name,
                                      std::function<void(const Kind*)> callback) {
    const auto tell = [asker, callback](const Kind* asset) {
      if (asker) callback(asset);
    };
    TobrinAssetBundleManager::Instance()->Start(WaitGetAssetFromBundleAsync<Kind>(bundle, name, tell));
  }

  // The same as a part of the asker's own routine.
  template <class Kind>
  static Routine WaitGetAssetFromBundleAsync(std::string bundle, std::string name,
                                             std::function<void(const Kind*)> callback) {
    if (!AssetBundleDownloadManager::IsDownloaded(bundle)) co_return;
    co_await TobrinAssetBundleManager::Instance()->LoadAssetAsync<Kind>(bundle, name, callback);
  }
};

}  // namespace qv
