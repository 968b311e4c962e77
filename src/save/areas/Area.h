#pragma once

#include <functional>

#include "core/collections/ListExtensions.h"
#include "core/collections/Saturated.h"
#include "save/QVSlot.h"

namespace qv::SaveGame {

// The trusted clock's time.
inline UtcTime Now() { return World::Current().Get<Calendar>().Now(); }

// What a map holds under a key, or null.
template <class Key, class Value>
Value* ValueAt(OrderedMap<Key, Value>& map, const Key& key) {
  auto* entry = FirstWith(map, &std::pair<Key, Value>::first, key);
  return entry ? &entry->second : nullptr;
}

// The same, added if it is new.
template <class Key, class Value>
Value& MakeValueAt(OrderedMap<Key, Value>& map, const Key& key) {
  Value* value = ValueAt(map, key);
  return value ? *value : map.emplace_back(key, Value()).second;
}

// The operations on one record of the save. An area asks for its record anew each time, so it stays good when
// another save is loaded. It changes the record in memory only: its caller saves.
template <class Slot>
class Area {
 public:
  explicit Area(std::function<Slot&()> reach) : reach(std::move(reach)) {}
  // Over a record that stays where it is.
  explicit Area(Slot& slot) : reach([&slot]() -> Slot& { return slot; }) {}

 protected:
  Slot& Record() const { return reach(); }

 private:
  std::function<Slot&()> reach;
};

}  // namespace qv::SaveGame
