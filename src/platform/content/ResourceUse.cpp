#include "platform/content/ResourceUse.h"

#include <algorithm>

namespace qv {

ResourceUse& ResourceUse::All() {
  static ResourceUse use;
  return use;
}

void ResourceUse::Note(const Name& name) {
  Record& record = records[name];
  if (loading.empty()) return Use(record);
  if (std::ranges::count(loading.back()->parts, &record) == 0) loading.back()->parts.push_back(&record);
}

void ResourceUse::NeedsOnly(const Name& part) {
  if (!loading.empty()) loading.back()->parts.clear();
  Note(part);
}

void ResourceUse::Use(Record& record) {
  // Mark each resource only once per visit. This also ends the recursion if templates refer to each other.
  if (std::exchange(record.lastVisit, visit) == visit) return;
  for (Record* part : record.parts) Use(*part);
}

bool ResourceUse::IsUsedOnThisVisit(const Name& name) const {
  const auto found = records.find(name);
  return found != records.end() && found->second.lastVisit == visit;
}

ResourceUse::Loading::Loading(const Name& name) { All().loading.push_back(&All().records[name]); }

// A resource's parts are only marked as used once it has loaded, because some may not be needed after all: a
// sprite looks up a whole atlas, but only keeps one texture.
ResourceUse::Loading::~Loading() {
  ResourceUse& use = All();
  const Record& loaded = *use.loading.back();
  use.loading.pop_back();
  if (!use.loading.empty()) return;
  for (Record* part : loaded.parts) use.Use(*part);
}

}  // namespace qv
