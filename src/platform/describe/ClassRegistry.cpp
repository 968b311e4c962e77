/*
 * Keeps the classes of one registry in two lists: `members`, sorted by name for binary search and
 * holding old names too, and `inOrder`, with one entry per class in the order of adding. ReadClass
 * and WriteClass link them to JSON, where the member "is" holds the class name.
 */
#include "platform/describe/ClassRegistry.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace qv {

void ClassList::AddMember(const ClassInfo& info, void* (*create)(),
                          std::initializer_list<const char*> oldNames) {
  if (info.name.empty()) throw std::logic_error("a registered class needs a name");
  // The current name must go in first, because only it adds the class to `inOrder`.
  AddName({info.name, &info, create, false});
  for (const char* name : oldNames) AddName({name, &info, create, true});
}

void ClassList::AddName(Member member) {
  auto place = std::lower_bound(members.begin(), members.end(), member.name,
                                [](const Member& a, const std::string& name) { return a.name < name; });
  if (place != members.end() && place->name == member.name) {
    // Adding the same class again changes nothing, but two classes can't share a name, not even an
    // old one.
    if (place->info != member.info) throw std::logic_error("duplicate class name " + member.name);
    return;
  }
  if (!member.isOldName) inOrder.push_back(member.info);
  members.insert(place, std::move(member));
}

const ClassList::Member* ClassList::FindMember(std::string_view name) const {
  auto place = std::lower_bound(members.begin(), members.end(), name,
                                [](const Member& a, std::string_view wanted) { return a.name < wanted; });
  // The search stops at the first name that isn't smaller, so "Bo" may land on "Bomb" and has to
  // be compared.
  return place != members.end() && place->name == name ? &*place : nullptr;
}

const ClassInfo* ClassList::Find(std::string_view name) const {
  const Member* member = FindMember(name);
  return member ? member->info : nullptr;
}

const ClassInfo* ClassList::Find(std::type_index type) const {
  // Only the exact type matches: an object of an unregistered subclass gives null, even if its
  // base class is registered.
  for (const ClassInfo* info : inOrder)
    if (info->type == type) return info;
  return nullptr;
}

std::vector<std::string> ClassList::Names() const {
  std::vector<std::string> names;
  for (const ClassInfo* info : inOrder) names.push_back(info->name);
  return names;
}

namespace detail {

bool NamesClass(const Json& json) { return json.is_object() && json.contains("is"); }

const ClassInfo* ReadClass(const ClassList& registry, const Json& json, Reading& reading) {
  // The order matters: a const Json must not be indexed with a name that it lacks.
  if (!NamesClass(json) || !json["is"].is_string()) {
    reading.ReportProblem("expected an object with its class name in \"is\"");
    return nullptr;
  }
  const auto& name = json["is"].get_ref<const std::string&>();
  const ClassInfo* info = registry.Find(name);
  if (!info) reading.ReportProblem("unknown class \"{}\"", name);
  return info;
}

void WriteClass(const ClassInfo& info, const void* object, Json& json) {
  // The fields go into a value of their own so that "is" comes first in the ordered object.
  Json fields;
  WriteFields(info, object, fields);
  json = Json::object();
  json["is"] = info.name;
  json.update(fields);
}

}  // namespace detail

}  // namespace qv
