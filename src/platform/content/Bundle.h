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

// A part of the game's content that is downloaded by itself, such as the map of a planet. While it is open,
// its files can be found like the game's own, and its scenes loaded by their names; what was taken out of it
// stays when it is closed. Unpacked bundles are kept in the player's data folder by their hash.
class Bundle {
 public:
  // Opens a bundle that has been downloaded before. Null if this version of it never was.
  static std::unique_ptr<Bundle> OpenKept(const std::string& name, const std::string& hash);

  // Unpacks and opens a bundle's file. Null, with the reason in the log, if it is damaged or not the expected
  // version; an empty hash expects none.
  static std::unique_ptr<Bundle> Open(const std::string& name, std::string file, const std::string& hash);

  // Opens whatever version of a bundle has been downloaded before, or gives null.
  static std::unique_ptr<Bundle> OpenAnyKept(const std::string& name);

  // Opens a bundle that stands unpacked in this folder.
  static std::unique_ptr<Bundle> OpenFolder(const std::string& name, const std::string& folder);

  ~Bundle();
  Bundle(const Bundle&) = delete;
  Bundle& operator=(const Bundle&) = delete;

  const std::string& Name() const { return name; }

  // The resource whose file has this name, wherever in the bundle it stands; large and small letters are the
  // same. A sprite is found by its exact name. Null if there is none of that kind.
  template <class Kind>
  const Kind* Find(std::string_view asset) const {
    for (const std::string& path : PathsOf(asset))
      if (const Kind* found = Resources::All().Find<Kind>(path)) return found;
    return nullptr;
  }

  // Removes everything that was kept of bundles. None may be open.
  static void ForgetKept();

  // Removes what was not unpacked to its end, and old versions of bundles whose present one is kept too.
  static void ForgetReplaced(const BundleManifest& present);

 private:
  Bundle(std::string name, std::string folder);
  std::vector<std::string> PathsOf(std::string_view asset) const;

  std::string name;
  std::string folder;
  std::multimap<std::string, std::string> paths;  // by the asset's name in small letters
  std::vector<std::string> atlases;
};

// Knows which of the kept bundles are as they were unpacked. To see that, every file of a bundle is read,
// which is longer than a frame of play may take: so those of earlier runs are read at the start, one a frame.
// One that is wanted sooner is read at once.
class KeptBundles : public WorldPart {
 public:
  explicit KeptBundles(World& world);

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

  bool IsWhole(const std::string& hash);
  void NoteWhole(const std::string& hash) { whole.insert(hash); }

 private:
  std::vector<std::string> unread;
  std::set<std::string> whole;
};

// Fetches a bundle: from the data folder if this version of it is there, otherwise from a server. Routines
// await it; others look at it once a frame.
//
//   BundleRequest request(root + "Bundles/maps/drennos", "maps/drennos", hash);
//   co_await request;
//   std::unique_ptr<Bundle> map = request.Take();
class BundleRequest {
 public:
  BundleRequest(const std::string& address, std::string name, std::string hash);

  // This version is there already, so that no server is asked.
  bool IsKept() const { return isKept; }

  // A larger answer is refused.
  void ExpectAtMost(std::uint64_t bytes) { request.mostBytes = bytes; }

  // Begins to fetch. Awaiting does so too.
  void Send();

  bool IsDone() const { return isKept || request.IsDone(); }
  float Progress() const { return isKept ? 1 : request.Progress(); }

  // Opens what has arrived; null if it failed. To be asked once.
  std::unique_ptr<Bundle> Take();

  // What went wrong, if anything did.
  const std::string& Error() const { return error.empty() ? request.Error() : error; }
  // A server has answered, even if only to complain.
  bool IsAnswered() const { return request.Status() != 0; }

  bool BeginWait(RunningRoutine& routine) { return !isKept && request.BeginWait(routine); }

 private:
  std::string name;
  std::string hash;
  std::string error;
  bool isKept;
  WebRequest request;
};

}  // namespace qv
