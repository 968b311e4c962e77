#pragma once

#include <list>
#include <stdexcept>
#include <string>
#include <unordered_map>

#include "platform/base/Text.h"

namespace qv {

// A map that is walked in the order in which its keys were first added.
template <class Key, class Mapped>
class LinkedHashMap {
 public:
  using Entries = std::list<std::pair<const Key, Mapped>>;

  LinkedHashMap() = default;
  LinkedHashMap(const LinkedHashMap& other) { *this = other; }
  LinkedHashMap& operator=(const LinkedHashMap& other) {
    if (this == &other) return *this;
    Clear();
    for (const auto& [key, value] : other) Add(key, value);
    return *this;
  }

  bool ContainsKey(const Key& key) const { return places.contains(key); }

  // The key must be new.
  void Add(const Key& key, Mapped value) {
    if (ContainsKey(key)) throw std::invalid_argument("The key " + ToText(key) + " is there already");
    places[key] = entries.emplace(entries.end(), key, std::move(value));
  }
  // A known key keeps its place.
  void Set(const Key& key, Mapped value) {
    auto place = places.find(key);
    if (place == places.end())
      Add(key, std::move(value));
    else
      place->second->second = std::move(value);
  }
  const Mapped& Item(const Key& key) const { return places.at(key)->second; }

  bool Remove(const Key& key) {
    auto place = places.find(key);
    if (place == places.end()) return false;
    entries.erase(place->second);
    places.erase(place);
    return true;
  }
  void Clear() { places.clear(), entries.clear(); }

  std::size_t Count() const { return entries.size(); }
  typename Entries::const_iterator begin() const { return entries.begin(); }
  typename Entries::const_iterator end() const { return entries.end(); }

  // "[a=1,b=2]"
  std::string ToString() const {
    std::string text;
    for (const auto& [key, value] : entries)
      text += (text.empty() ? "" : ",") + ToText(key) + "=" + ToText(value);
    return "[" + text + "]";
  }

 private:
  Entries entries;
  std::unordered_map<Key, typename Entries::iterator> places;
};

}  // namespace qv
