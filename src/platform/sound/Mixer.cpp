/*
 * Computes the volume of sound groups in a tree that is stored as a flat list, where each group
 * refers to its parent by index. BlendTo sets the start and end values of a transition, Advance
 * moves the groups' snapshot values along it, and Gain adds these to the faders on the way up to
 * the root. Load builds a separate mixer first and replaces this one only if everything was valid.
 */
#include "platform/sound/Mixer.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "platform/base/Log.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"

namespace qv {

namespace {

constexpr const char* TOP = "Master";

}  // namespace

Mixer::Mixer() : groups{{TOP, -1}} {}

// An example of `text`:
//   {"groups": {"Master": {"Music": {}, "Effects": {"Board": {}}}}, "snapshots": {"Pause": {"Board": -80}}}
bool Mixer::Load(const std::string& text, const std::string& fileName) try {
  Reading reading(fileName);
  Json json;
  if (!ParseJson(text, json, reading)) return false;
  Mixer fresh;
  // The constructor has already added "Master", which would clash with the one in the text.
  fresh.groups.clear();
  // The lambda receives itself as a parameter in order to recurse. Each group is added before its
  // children, so parents have lower indices: in {"Master": {"Music": {}}}, "Master" gets index 0
  // and parent -1, and "Music" gets index 1 and parent 0.
  auto addGroups = [&](auto& self, const Json& tree, int parent) -> void {
    for (const auto& [name, below] : tree.items()) {
      if (fresh.Find(name)) throw std::runtime_error("duplicate group \"" + name + "\"");
      fresh.groups.push_back({name, parent});
      self(self, below, static_cast<int>(fresh.groups.size()) - 1);
    }
  };
  addGroups(addGroups, json.at("groups"), -1);
  // Gain falls back to this group without checking for null, so it must exist.
  if (!fresh.Find(TOP)) throw std::runtime_error(std::string("missing group \"") + TOP + "\"");

  for (const auto& [name, decibels] : json.at("snapshots").items()) {
    // Groups that the snapshot doesn't mention stay at 0 decibels.
    Setting snapshot{name, std::vector<float>(fresh.groups.size())};
    for (const auto& [group, value] : decibels.items()) {
      const Group* found = fresh.Find(group);
      if (!found)
        throw std::runtime_error("the snapshot \"" + name + "\" uses the unknown group \"" + group + "\"");
      snapshot.decibels[static_cast<std::size_t>(found - fresh.groups.data())] = value.get<float>();
    }
    fresh.snapshots.push_back(std::move(snapshot));
  }
  *this = std::move(fresh);
  if (!snapshots.empty()) BlendTo(snapshots.front().name, 0);
  return true;
} catch (const std::exception& error) {
  LogError("Cannot load \"{}\": {}", fileName, error.what());
  return false;
}

const Mixer::Group* Mixer::Find(std::string_view name) const {
  auto place =
      std::find_if(groups.begin(), groups.end(), [&](const Group& group) { return group.name == name; });
  return place == groups.end() ? nullptr : &*place;
}

std::vector<std::string> Mixer::Groups() const {
  std::vector<std::string> names;
  for (const Group& group : groups) names.push_back(group.name);
  return names;
}

void Mixer::SetFader(std::string_view group, float decibels) {
  if (auto* found = const_cast<Group*>(Find(group)))
    found->fader = decibels;
  else
    LogError("The mixer has no group \"{}\"", group);
}

float Mixer::Fader(std::string_view group) const {
  if (const Group* found = Find(group)) return found->fader;
  LogError("The mixer has no group \"{}\"", group);
  return 0;
}

bool Mixer::BlendTo(std::string_view name, float seconds) {
  auto snapshot = std::find_if(snapshots.begin(), snapshots.end(),
                               [&](const Setting& setting) { return setting.name == name; });
  if (snapshot == snapshots.end()) {
    LogError("The mixer has no snapshot \"{}\"", name);
    return false;
  }
  snapshotName = name;
  for (std::size_t i = 0; i < groups.size(); ++i) {
    // Starts from the current value, so a blend that interrupts another one doesn't jump.
    groups[i].from = groups[i].snapshot;
    groups[i].to = snapshot->decibels[i];
  }
  blendLength = seconds;
  blendPassed = 0;
  // Applies a blend of zero length at once, without waiting for the next frame.
  Advance(0);
  return true;
}

void Mixer::Advance(float seconds) {
  blendPassed += seconds;
  // The comparison also prevents a division by zero if the length is 0. After 1 of 4 seconds, the
  // fraction is 0.25, and a blend from 0 to -80 is at -20.
  float fraction = blendPassed < blendLength ? blendPassed / blendLength : 1;
  for (Group& group : groups)
    group.snapshot = fraction < 1 ? std::lerp(group.from, group.to, fraction) : group.to;
}

float Mixer::Gain(std::string_view name) const {
  const Group* group = Find(name);
  if (!group) group = Find(TOP);
  float decibels = 0;
  // Decibels add up along the path to the root. With -6 in the group and -14 in its parent, the
  // sum is -20 and the gain is 0.1. A single muted value on the path silences the group
  // completely, whereas -50 and -50 still give 0.00001.
  for (;; group = &groups[static_cast<std::size_t>(group->parent)]) {
    if (group->fader <= MUTED || group->snapshot <= MUTED) return 0;
    decibels += group->fader + group->snapshot;
    if (group->parent < 0) return std::pow(10.0f, decibels / 20);
  }
}

}  // namespace qv
