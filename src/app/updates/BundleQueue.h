#pragma once

#include <deque>
#include <set>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Downloads bundles in the background, one at a time, the latest wish first, and marks each that is stored by
// a preference of its name. Whatever goes wrong is told by AssetBundleDownloadManager::OnAssetBundleError,
// with the bundle's name, "Manifest" or "Storage".
class BundleQueue {
 public:
  BundleQueue(Component& host, const std::string& url) : host(host), url(url) {}

  // Puts each name at the front, so the last comes first. One that was stored in this run is passed over.
  void LoadBundles(const std::vector<std::string>& names = {});
  void LoadSingleBundle(const std::string& name) { LoadBundles({name}); }

  inline static Event<const std::string&> OnAssetBundleDownloaded;
  // It has left the queue without being stored, and may be asked for again.
  inline static Event<const std::string&> OnAssetBundleFailed;

  // Fetches the manifest, and goes on with the queue. After a failure the next wish tries again.
  Routine InitializeAssetsBundles();

  bool IsQueueEmpty() const { return listToDownload.empty() && !isDownloading; }

 private:
  bool HasSpaceFor(const std::string& name) const;
  void HandleOnDone(const std::string& name, bool isStored);
  Routine KeepMarks();

  Component& host;
  const std::string& url;
  std::deque<std::string> listToDownload;
  std::set<std::string> listDownloaded;  // or on its way
  bool isDownloading = false;
  bool isConnected = false;
  bool tryToConnect = false;
  RoutineRef keepingMarks;
  std::string underWay;
  bool isAskedAgain = false;  // for that one, since its download began
};

}  // namespace qv
