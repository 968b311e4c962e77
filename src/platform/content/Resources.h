#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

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

  // The resource of exactly this path and kind, or null: a wrong kind counts as nothing.
  template <class Kind>
  const Kind* Find(const std::string& path) {
    return static_cast<const Kind*>(FindAny(typeid(Kind), path));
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

  // Forgets everything that was loaded. No pointer to a resource may be used afterwards.
  void Clear();

 private:
  const Resource* FindAny(std::type_index kind, const std::string& path);
  void Keep(std::type_index kind, const std::string& path, std::unique_ptr<Resource> resource);

  std::map<std::type_index, Loader> loaders;
  std::map<std::pair<std::type_index, std::string>, std::unique_ptr<Resource>> loaded;
};

}  // namespace qv
