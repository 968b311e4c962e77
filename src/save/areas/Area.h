#pragma once

#include <functional>

#include "core/collections/ListExtensions.h"
#include "core/collections/Saturated.h"
#include "save/QVSlot.h"

namespace qv::SaveGame {

// Returns the current time from Calendar, which ignores changes to the device's clock during play.
inline UtcTime Now() { return World::Current().Get<Calendar>().Now(); }

// Returns the value stored under this key, or null.
template <class Key, class Value>
Value* ValueAt(OrderedMap<Key, Value>& map, const Key& key) {
  auto* entry = FirstWith(map, &std::pair<Key, Value>::first, key);
  return entry ? &entry->second : nullptr;
}

// Like ValueAt, but adds the key if it is missing.
template <class Key, class Value>
Value& MakeValueAt(OrderedMap<Key, Value>& map, const Key& key) {
  Value* value = ValueAt(map, key);
  return value ? *value : map.emplace_back(key, Value()).second;
}

// Base class for areas, which provide the operations on one record of the save. The record is looked up on
// each access, so an area remains valid when another save is loaded. Areas only change the record in memory;
// the caller has to save the game.
template <class Slot>
class Area {
 public:
  explicit Area(std::function<Slot&()> reach) : reach(std::move(reach)) {}
  // Uses a fixed record. The record has to outlive the area.
  explicit Area(Slot& slot) : reach([&slot]() -> Slot& { return slot; }) {}

 protected:
  Slot& Record() const { return reach(); }

 private:
  std::function<Slot&()> reach;
};

}  // namespace qv::SaveGame
