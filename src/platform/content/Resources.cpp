#include "platform/content/Resources.h"

#include <nlohmann/json.hpp>

#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Value.h"

namespace qv {

Resources& Resources::All() {
  static Resources resources;
  return resources;
}

const Resource* Resources::FindAny(std::type_index kind, const std::string& path,
                                   std::unique_ptr<Resource> (*loadsItself)(const std::string&)) {
  auto [place, isNew] = loaded.try_emplace({kind, path});
  if (!isNew || path.empty()) return place->second.get();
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
  // Loading may have loaded others, but a map keeps its places. A loader may also have put in its result by
  // itself.
  return place->second.get();
}

void Resources::Keep(std::type_index kind, const std::string& path, std::unique_ptr<Resource> resource) {
  loaded[{kind, path}] = std::move(resource);
}

bool Resources::ReadData(const std::string& path, const ClassInfo& info, void* data) {
  std::string file = path + ".json";
  auto text = ReadContent(file);
  Json json;
  Reading reading(file);
  if (!text || !ParseJson(*text, json, reading)) return false;
  detail::ReadFields(info, data, json, reading);
  return true;
}

void Resources::ForgetMissing() {
  std::erase_if(loaded, [](const auto& entry) { return !entry.second; });
}

void Resources::Clear() { loaded.clear(); }

}  // namespace qv
