#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "platform/content/DataFile.h"
#include "platform/content/Resource.h"

namespace qv {

class SceneObject;

// Everything that can be loaded by its path. Each kind of resource has a loader, which is asked once for each
// path.
class Resources {
 public:
  // Makes the resource of this path, or returns null if there is none. It logs what is wrong with a damaged
  // file.
  using Loader = std::function<std::unique_ptr<Resource>(const std::string& path)>;

  // The one set of resources of the running program; a test may empty it.
  static Resources& All();

  // The resource of exactly this path and kind, or null: a wrong kind counts as nothing. Where nobody set a
  // loader, a class with a static function Load(path) loads itself, and one that describes itself is read
  // from its file: "data/goals" from content/data/goals.json.
  template <class Kind>
  const Kind* Find(const std::string& path) {
    std::unique_ptr<Resource> (*loadsItself)(const std::string&) = nullptr;
    if constexpr (requires { Kind::Load(path); }) {
      loadsItself = [](const std::string& own) -> std::unique_ptr<Resource> { return Kind::Load(own); };
    } else if constexpr (requires(ClassDescription & is) { Kind::Describe(is); }) {
      loadsItself = [](const std::string& own) -> std::unique_ptr<Resource> {
        auto data = std::make_unique<Kind>();
        return ReadData(own, InfoOf<Kind>(), data.get()) ? std::move(data) : nullptr;
      };
    }
    return static_cast<const Kind*>(FindAny(typeid(Kind), path, loadsItself));
  }

  // True if Find would answer at once, without loading anything.
  template <class Kind>
  bool IsLoaded(const std::string& path) const {
    auto place = loaded.find({typeid(Kind), path});
    return place != loaded.end() && place->second;
  }

  template <class Kind>
  void SetLoader(Loader loader) {
    loaders[typeid(Kind)] = std::move(loader);
  }

  // Puts in a resource that was made by code, in place of any other at its path.
  template <class Kind>
  const Kind& Add(const std::string& path, std::unique_ptr<Kind> resource) {
    const Kind& added = *resource;
    resource->path = path;
    Keep(typeid(Kind), path, std::move(resource));
    return added;
  }

  // Says that every file of this folder is a resource of this kind, for whoever wants to load them all.
  // Their paths begin with the folder ("templates/tile/red") or inside of it.
  enum Naming { WITH_FOLDER, INSIDE_FOLDER };
  template <class Kind>
  void SetFolder(const std::string& folder, Naming naming) {
    SetFolder(folder, naming, [this](const std::string& path) { return Find<Kind>(path) != nullptr; });
  }
  void SetFolder(const std::string& folder, Naming naming,
                 std::function<bool(const std::string& path)> load) {
    folders[folder] = {naming, std::move(load)};
  }

  // The path by which the resource of this file is found; empty if its folder holds none.
  std::string PathOf(const std::string& file) const;

  // Loads every file of all these folders. Whatever is wrong stands in the log as an error, also a file that
  // nobody understands. Returns how many files there were. With a bundle, such as "bundles/maps/drennos/", it
  // loads those of that one.
  int LoadEverything(const std::string& bundle = "");

  // Does this, and forgets again what it has loaded, so that others have to do without.
  void InPassing(const std::function<void()>& work);

  // Asks again for what could not be found so far.
  void ForgetMissing();

  // Forgets everything that was loaded. No pointer to a resource may be used afterwards.
  void Clear();

 private:
  const Resource* FindAny(std::type_index kind, const std::string& path,
                          std::unique_ptr<Resource> (*loadsItself)(const std::string&));
  void Keep(std::type_index kind, const std::string& path, std::unique_ptr<Resource> resource);

  struct Folder {
    Naming naming;
    std::function<bool(const std::string& path)> load;
  };

  std::map<std::type_index, Loader> loaders;
  std::map<std::string, Folder> folders;
  using Key = std::pair<std::type_index, std::string>;
  std::map<Key, std::unique_ptr<Resource>> loaded;
  std::vector<Key> missing;  // those of them that were looked for in vain
};

}  // namespace qv
