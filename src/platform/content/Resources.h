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

// A cache of all resources, by path. Each kind of resource has a loader, which is called once per path.
class Resources {
 public:
  // Creates the resource with this path, or returns null if there is none. Logs errors in damaged files.
  using Loader = std::function<std::unique_ptr<Resource>(const std::string& path)>;

  // Returns the resources of the running program. Tests may clear them.
  static Resources& All();

  // Returns the resource with exactly this path and kind, or null. If no loader is set for the kind, a class
  // with a static function Load(path) loads itself, and a class that describes itself is read from its file:
  // "data/goals" from content/data/goals.json.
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

  // True if Find would return the resource without loading anything.
  template <class Kind>
  bool IsLoaded(const std::string& path) const {
    auto place = loaded.find({typeid(Kind), path});
    return place != loaded.end() && place->second;
  }

  template <class Kind>
  void SetLoader(Loader loader) {
    loaders[typeid(Kind)] = std::move(loader);
  }

  // Adds a resource that was created by code. Replaces any other with the same path.
  template <class Kind>
  const Kind& Add(const std::string& path, std::unique_ptr<Kind> resource) {
    const Kind& added = *resource;
    resource->path = path;
    Keep(typeid(Kind), path, std::move(resource));
    return added;
  }

  // Declares that every file in this folder is a resource of this kind, for LoadEverything and Bundle::Find.
  // The resource's path either starts with the folder ("templates/tile/red") or leaves it out.
  enum Naming { WITH_FOLDER, INSIDE_FOLDER };
  template <class Kind>
  void SetFolder(const std::string& folder, Naming naming) {
    SetFolder(folder, naming, [this](const std::string& path) { return Find<Kind>(path) != nullptr; });
  }
  void SetFolder(const std::string& folder, Naming naming,
                 std::function<bool(const std::string& path)> load) {
    folders[folder] = {naming, std::move(load)};
  }

  // Returns the path of the resource in this file, or an empty string if its folder contains no resources.
  std::string PathOf(const std::string& file) const;

  // Loads every file in the folders that were passed to SetFolder, and returns the number of files. Logs
  // every problem as an error, including files that can't be loaded at all. If a bundle is given, such as
  // "bundles/maps/drennos/", only the files of that bundle are loaded.
  int LoadEverything(const std::string& bundle = "");

  // Calls a function and then unloads everything that it has loaded. Used when bundles are checked, so that
  // one bundle's resources aren't found while another one is checked.
  void LoadTemporarily(const std::function<void()>& work);

  // Makes Find look again for resources that it could not find before.
  void ForgetMissing();

  // Unloads everything. No pointer to a resource may be used afterwards.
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
  std::vector<Key> missing;  // keys in `loaded` for which there is no resource
};

}  // namespace qv
