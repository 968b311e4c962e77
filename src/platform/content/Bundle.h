#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/content/Template.h"
#include "platform/network/WebRequest.h"
#include "platform/object/World.h"

namespace qv {

class BundleManifest;

// A part of the game's content that is downloaded separately, such as the map of a planet. While a bundle is
// open, its files are found like the game's own, and its scenes can be loaded by name. Resources that were
// loaded from it stay valid after it is closed. Unpacked bundles are kept in the player's data folder under
// their hash.
class Bundle {
 public:
  // Opens this version of a bundle if it was downloaded earlier. Otherwise returns null.
  static std::unique_ptr<Bundle> OpenCached(const std::string& name, const std::string& hash);

  // Unpacks and opens a downloaded bundle file. Logs the reason and returns null if it is damaged or doesn't
  // have this hash. An empty hash accepts any version.
  static std::unique_ptr<Bundle> Open(const std::string& name, std::string file, const std::string& hash);

  // Opens any version of a bundle that was downloaded earlier, or returns null.
  static std::unique_ptr<Bundle> OpenAnyCached(const std::string& name);

  // Opens a bundle that is already unpacked in this folder.
  static std::unique_ptr<Bundle> OpenFolder(const std::string& name, const std::string& folder);

  ~Bundle();
  Bundle(const Bundle&) = delete;
  Bundle& operator=(const Bundle&) = delete;

  const std::string& Name() const { return name; }

  // Returns the resource whose file has this name, in any folder of the bundle. Ignores case, except for
  // sprites, which need their exact name. Returns null if there is no resource of this kind with that name.
  template <class Kind>
  const Kind* Find(std::string_view asset) const {
    for (const std::string& path : PathsOf(asset))
      if (const Kind* found = Resources::All().Find<Kind>(path)) return found;
    return nullptr;
  }

  // Removes all downloaded bundles. None may be open.
  static void ClearCache();

  // Removes bundles that were not unpacked completely, and old versions of bundles whose current version has
  // been downloaded.
  static void ForgetReplaced(const BundleManifest& present);

 private:
  Bundle(std::string name, std::string folder);
  std::vector<std::string> PathsOf(std::string_view asset) const;

  std::string name;
  std::string folder;
  std::multimap<std::string, std::string> paths;  // the resources' paths, by their names in lower case
  std::vector<std::string> atlases;
};

// Checks that the files of the downloaded bundles are still intact. This reads every file of a bundle and
// takes longer than a frame should, so bundles from earlier runs are checked after the start, one per frame.
// A bundle that is needed sooner is checked immediately.
class BundleCache : public WorldSubsystem {
 public:
  explicit BundleCache(World& world);

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

  bool IsIntact(const std::string& hash);
  void MarkIntact(const std::string& hash) { intact.insert(hash); }

 private:
  std::vector<std::string> unread;
  std::set<std::string> intact;
};

// Gets a bundle: from the data folder if this version is there, otherwise from a server. Routines can await
// the request; other code can check it once a frame.
//
//   BundleRequest request(root + "Bundles/maps/drennos", "maps/drennos", hash);
//   co_await request;
//   std::unique_ptr<Bundle> map = request.Take();
class BundleRequest {
 public:
  BundleRequest(const std::string& address, std::string name, std::string hash);

  // True if this version is already in the data folder, so that nothing is downloaded.
  bool IsCached() const { return isCached; }

  // Makes the request fail if the response is larger than this.
  void ExpectAtMost(std::uint64_t bytes) { request.maxBytes = bytes; }

  // Starts the download. co_await does this automatically.
  void Send();

  bool IsDone() const { return isCached || request.IsDone(); }
  float Progress() const { return isCached ? 1 : request.Progress(); }

  // Opens the bundle, or returns null if the request failed. Call this only once, when the request is done.
  std::unique_ptr<Bundle> Take();

  // Returns the error message, or an empty string if there was no error.
  const std::string& Error() const { return error.empty() ? request.Error() : error; }
  // True if a server has responded, even with an error.
  bool IsAnswered() const { return request.Status() != 0; }

  bool BeginWait(RunningRoutine& routine) { return !isCached && request.BeginWait(routine); }

 private:
  std::string name;
  std::string hash;
  std::string error;
  bool isCached;
  WebRequest request;
};

}  // namespace qv
