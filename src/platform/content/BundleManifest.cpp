/*
 * Converts the manifest to and from JSON, using the fields that the Describe functions register
 * for both directions, and looks up bundles and their dependencies by name.
 */
#include "platform/content/BundleManifest.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

void BundleManifest::Entry::Describe(ClassDescription& is) {
  is.Field("name", &Entry::name);
  is.Field("hash", &Entry::hash);
  is.Field("bytes", &Entry::bytes);
  is.Field("needs", &Entry::needs);
}

void BundleManifest::Describe(ClassDescription& is) {
  is.Field("bundles", &BundleManifest::bundles);
  is.Needs({"bundles"});
}

std::optional<BundleManifest> BundleManifest::Read(std::string_view text) {
  Reading reading("the bundle manifest", Strictness::LENIENT);
  Json json;
  BundleManifest manifest;
  if (!ParseJson(text, json, reading) || !ReadRecord(json, manifest, reading)) return std::nullopt;
  return manifest;
}

std::string BundleManifest::Write() const { return WriteRecord(*this).dump(1); }

const BundleManifest::Entry* BundleManifest::Find(std::string_view name) const {
  for (const Entry& entry : bundles)
    if (entry.name == name) return &entry;
  return nullptr;
}

// The result also serves as the queue of names to visit. If A needs B, and B needs A and C, the
// list starts as B; visiting B adds C and skips A. Since no name is added twice, circular
// dependencies end too. A name without an entry stays in the list but adds nothing.
std::vector<std::string> BundleManifest::AllDependencies(std::string_view name) const {
  std::vector<std::string> all;
  auto add = [&](const Entry* entry) {
    if (!entry) return;
    for (const std::string& need : entry->needs)
      if (need != name && std::find(all.begin(), all.end(), need) == all.end()) all.push_back(need);
  };
  add(Find(name));
  for (std::size_t i = 0; i < all.size(); ++i) add(Find(all[i]));
  return all;
}

}  // namespace qv
