/*
 * Keeps resources in a map by kind and path, and runs a loader when a key is first asked for. A
 * null entry marks a resource that is still loading or wasn't found, so a failed search isn't
 * repeated while the entry exists. LoadEverything turns file names into such paths and hands them
 * to the load function of their folder.
 */
#include "platform/content/Resources.h"

#include <set>
#include <utility>

#include "platform/base/Log.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/ResourceUse.h"

namespace qv {

Resources& Resources::All() {
  static Resources resources;
  return resources;
}

const Resource* Resources::FindAny(std::type_index kind, const std::string& path,
                                   std::unique_ptr<Resource> (*loadsItself)(const std::string&)) {
  // The entry exists before the loader runs, so a resource that looks itself up while loading gets
  // null, or what the loader has added by then, instead of recursing forever.
  auto [place, isNew] = loaded.try_emplace({kind, path});
  // This comes before the early return, so that cached resources count as used, and before
  // Loading, so that this one counts as a part of the resource around it.
  ResourceUse::All().Note(place->first);
  if (!isNew || path.empty()) return place->second.get();
  const ResourceUse::Loading loading(place->first);
  auto loader = loaders.find(kind);
  std::unique_ptr<Resource> resource;
  if (loader != loaders.end())
    resource = loader->second(path);
  else if (loadsItself)
    resource = loadsItself(path);
  if (resource) {
    resource->path = path;
    place->second = std::move(resource);
  }
  // The iterator is still valid if the loader has loaded other resources, because a map doesn't move its
  // elements. The loader may also have added the result itself.
  if (!place->second) missing.push_back(place->first);
  return place->second.get();
}

void Resources::Keep(std::type_index kind, const std::string& path, std::unique_ptr<Resource> resource) {
  loaded[{kind, path}] = std::move(resource);
}

std::string Resources::PathOf(const std::string& file) const {
  std::string folder = file.substr(0, file.find('/'));
  auto place = folders.find(folder);
  if (place == folders.end()) return "";
  std::string path = file.substr(0, file.rfind('.'));
  // "scenes/town.json" gives "town" with INSIDE_FOLDER and "scenes/town" with WITH_FOLDER.
  return place->second.naming == INSIDE_FOLDER ? path.substr(folder.size() + 1) : path;
}

int Resources::LoadEverything(const std::string& bundle) {
  int files = 0;
  for (const auto& [name, folder] : folders) {
    for (const std::string& path : ListContent(bundle + name)) {
      const std::string file = path.substr(bundle.size());
      if (!folder.load(PathOf(file))) LogError("{}: cannot load this file", file);
      ++files;
    }
  }
  return files;
}

void Resources::LoadTemporarily(const std::function<void()>& work) {
  // Null entries are left out, so searches that failed earlier are dropped as well and can be
  // tried again.
  std::set<Key> before;
  for (const auto& [key, resource] : loaded)
    if (resource) before.insert(key);
  work();
  std::erase_if(loaded, [&](const auto& entry) { return !before.contains(entry.first); });
}

void Resources::ForgetMissing() {
  // Code may have added the resource since, so only entries that are still null are erased.
  for (const Key& key : std::exchange(missing, {}))
    if (auto place = loaded.find(key); place != loaded.end() && !place->second) loaded.erase(place);
}

void Resources::Clear() {
  loaded.clear();
  missing.clear();
}

}  // namespace qv
