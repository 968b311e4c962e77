#include "platform/content/Resources.h"

namespace qv {

Resources& Resources::All() {
  static Resources resources;
  return resources;
}

const Resource* Resources::FindAny(std::type_index kind, const std::string& path) {
  auto [place, isNew] = loaded.try_emplace({kind, path});
  if (!isNew) return place->second.get();
  auto loader = loaders.find(kind);
  if (path.empty() || loader == loaders.end()) return nullptr;
  auto resource = loader->second(path);
  if (resource) resource->path = path;
  // Loading may have loaded others, but a map keeps its places.
  place->second = std::move(resource);
  return place->second.get();
}

void Resources::Keep(std::type_index kind, const std::string& path, std::unique_ptr<Resource> resource) {
  loaded[{kind, path}] = std::move(resource);
}

void Resources::Clear() { loaded.clear(); }

}  // namespace qv
