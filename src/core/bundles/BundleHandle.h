#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/content/Bundle.h"

namespace qv {

// An asset bundle that is being downloaded or is open. It is closed when its last handle is destroyed.
struct LoadedAssetBundle {
  bool IsOver() const { return bundle || !error.empty(); }

  std::string name;
  std::string hash;        // hash of the requested version
  std::string firstError;  // error message of the first download, if it did not match the manifest
  std::unique_ptr<BundleRequest> download;  // null unless the download is running
  std::unique_ptr<Bundle> bundle;
  std::string error;
};

// Keeps a bundle and its dependencies open for as long as the handle exists. While they are open, their files
// can be found by path like the game's own. Assets that have been loaded from a bundle remain valid after it
// is closed.
//
//   scenery = AssetBundleDownloadManager::LoadAssetBundle("layouts/vellumor");
//   bool isLoaded = co_await scenery;
//   const Template* forest = scenery.Find<Template>("GlassForest");
class BundleHandle {
 public:
  BundleHandle() = default;
  BundleHandle(BundleHandle&&) = default;
  BundleHandle& operator=(BundleHandle&&) = default;

  // Whether loading has succeeded or failed.
  bool IsDone() const;
  bool IsLoaded() const { return IsDone() && Error().empty(); }
  float Progress() const;  // from 0 to 1

  // Returns the error message of the bundle or one of its dependencies, or an empty string if there is no
  // error.
  std::string Error() const;

  // Returns the template, sprite, sound or record with this name from any folder of the bundle. Returns null
  // if there is none or the bundle is not loaded.
  template <class Kind>
  const Kind* Find(std::string_view asset) const {
    return IsLoaded() ? load->parts.front()->bundle->template Find<Kind>(asset) : nullptr;
  }

  // Allows coroutines to co_await the handle. The result is true if the bundle has been loaded.
  bool BeginWait(RunningRoutine& routine) const;

 private:
  friend class AssetBundleDownloadManager;

  struct Load {
    bool IsOver() const;
    std::string Error() const;

    std::vector<std::shared_ptr<LoadedAssetBundle>> parts;  // the bundle itself, followed by its dependencies
    bool isReloaded = false;  // already reloaded with a new manifest; this is only done once
    Completion done;
  };

  std::shared_ptr<Load> load;
};

}  // namespace qv
