#pragma once

#include <algorithm>
#include <functional>
#include <limits>

#include "save/QVSlot.h"

namespace qv::SaveGame {

// The trusted clock's time.
inline UtcTime Now() { return World::Current().Get<Calendar>().Now(); }

// The nearest number that the save can hold: sums stop at the ends instead of wrapping round.
constexpr int Saturated(long long number) {
  return static_cast<int>(
      std::clamp<long long>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// The first element of a list whose field has this value, or null.
template <class List, class Wanted, class Field>
auto* FirstWith(List& list, Field field, const Wanted& wanted) {
  auto found = std::ranges::find(list, wanted, field);
  return found == list.end() ? nullptr : &*found;
}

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

inline bool Holds(const std::vector<std::string>& ids, const std::string& id) {
  return std::ranges::find(ids, id) != ids.end();
}
inline void AddOnce(std::vector<std::string>& ids, const std::string& id) {
  if (!Holds(ids, id)) ids.push_back(id);
}

template <class List, class Wanted, class Field = std::identity>
void RemoveFirst(List& list, const Wanted& wanted, Field field = {}) {
  if (auto found = std::ranges::find(list, wanted, field); found != list.end()) list.erase(found);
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
