#pragma once

#include <deque>
#include <set>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Downloads bundles in the background, one at a time, starting with the latest request. When a bundle has
// been stored, the preference with its name is set to 1. Errors are reported through
// AssetBundleDownloadManager::OnAssetBundleError, with the bundle's name, "Manifest" or "Storage".
class BundleQueue {
 public:
  BundleQueue(Component& host, const std::string& url) : host(host), url(url) {}

  // Adds each bundle to the front of the queue, so the last one in the list is downloaded first. Skips
  // bundles that have already been downloaded in this run.
  void LoadBundles(const std::vector<std::string>& names = {});
  void LoadSingleBundle(const std::string& name) { LoadBundles({name}); }

  inline static Event<const std::string&> OnAssetBundleDownloaded;
  // Raised when a bundle could not be downloaded. It has been removed from the queue and can be requested
  // again.
  inline static Event<const std::string&> OnAssetBundleFailed;

  // Downloads the manifest and then continues with the queue. If this fails, the next request for a bundle
  // tries again.
  Routine InitializeAssetsBundles();

  bool IsQueueEmpty() const { return listToDownload.empty() && !isDownloading; }

 private:
  bool HasSpaceFor(const std::string& name) const;
  void HandleOnDone(const std::string& name, bool isStored);
  Routine SaveDownloadMarks();

  Component& host;
  const std::string& url;
  std::deque<std::string> listToDownload;
  std::set<std::string> listDownloaded;  // includes the bundle that is being downloaded
  bool isDownloading = false;
  bool isConnected = false;
  bool tryToConnect = false;
  RoutineRef savingMarks;
  std::string currentBundle;
  // Whether the current bundle has been requested again during its download.
  bool isAskedAgain = false;
};

}  // namespace qv
