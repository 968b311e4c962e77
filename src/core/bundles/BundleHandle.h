#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/content/Bundle.h"

namespace qv {

// One bundle, on its way or open. It closes when the last handle that names it is gone.
struct LoadedAssetBundle {
  bool IsOver() const { return bundle || !error.empty(); }

  std::string name;
  std::string hash;                         // of the version that is wanted
  std::string doubt;                        // why the first that came did not do
  std::unique_ptr<BundleRequest> download;  // while it is on its way
  std::unique_ptr<Bundle> bundle;
  std::string error;
};

// Keeps a bundle open, with all that it needs, for as long as it lives: meanwhile its files are found by
// their paths like the game's own. What was taken out stays when it closes.
//
//   scenery = AssetBundleDownloadManager::LoadAssetBundle("layouts/vellumor");
//   bool isThere = co_await scenery;
//   const Template* forest = scenery.Find<Template>("GlassForest");
class BundleHandle {
 public:
  BundleHandle() = default;
  BundleHandle(BundleHandle&&) = default;
  BundleHandle& operator=(BundleHandle&&) = default;

  // It has arrived or failed.
  bool IsDone() const;
  bool IsLoaded() const { return IsDone() && Error().empty(); }
  float Progress() const;  // from 0 to 1

  // What went wrong with it or with one that it needs; empty as long as nothing did.
  std::string Error() const;

  // The template, sprite, sound or record of this name, wherever in the bundle it stands. Null if there is
  // none, or the bundle is not loaded.
  template <class Kind>
  const Kind* Find(std::string_view asset) const {
    return IsLoaded() ? load->parts.front()->bundle->template Find<Kind>(asset) : nullptr;
  }

  // For routines: waits until it is done, and says whether it is loaded.
  bool BeginWait(RunningRoutine& routine) const;

 private:
  friend class AssetBundleDownloadManager;

  struct Load {
    bool IsOver() const;
    std::string Error() const;

    std::vector<std::shared_ptr<LoadedAssetBundle>> parts;  // the bundle itself, then what it needs
    bool isGatheredAnew = false;                            // by a newer manifest, once
    Completion done;
  };

  std::shared_ptr<Load> load;
};

}  // namespace qv
