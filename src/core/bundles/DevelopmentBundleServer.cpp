/*
 * Passes the configured address to the download manager. A setting that is empty after trimming
 * leaves the source unchanged.
 */
#include "core/bundles/DevelopmentBundleServer.h"

#include "core/bundles/AssetBundleDownloadManager.h"
#include "platform/base/Text.h"
#include "platform/services/ServiceSettings.h"

namespace qv {

void SetDevelopmentAssetBundleServer() {
  std::string address(Trimmed(World::Current().Get<ServiceSettings>().Get("bundleTrialServer")));
  if (address.empty()) return LogError("Development Server URL could not be found.");
  // "host/bundles" becomes "host/bundles/", while an address that already ends in a slash is kept.
  if (!address.ends_with('/')) address += '/';
  AssetBundleDownloadManager::Current().SetSourceAssetBundleURL(std::move(address));
}

}  // namespace qv
