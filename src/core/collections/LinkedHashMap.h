#pragma once

#include <algorithm>
#include <list>
#include <ranges>
#include <span>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <utility>

#include "platform/base/Text.h"

namespace qv {

// A hash map that iterates over its entries in insertion order.
template <class Key, class Mapped>
class LinkedHashMap {
 public:
  using Entries = std::list<std::pair<const Key, Mapped>>;

  // An iterator that throws if the map has been changed since it was created.
  class Enumerator {
   public:
    using value_type = typename Entries::value_type;
    using difference_type = std::ptrdiff_t;

    Enumerator() = default;
    Enumerator(const LinkedHashMap& map, typename Entries::const_iterator place)
        : map(&map), place(place), version(map.version) {}

    const value_type& operator*() const { return Check(), *place; }
    Enumerator& operator++() { return Check(), ++place, *this; }
    Enumerator operator++(int) { return std::exchange(*this, ++Enumerator(*this)); }
    bool operator==(const Enumerator& other) const { return place == other.place; }

   private:
    void Check() const {
      if (version != map->version) throw std::logic_error("Enumerator was modified");
    }

    const LinkedHashMap* map = nullptr;
    typename Entries::const_iterator place;
    long long version = 0;
  };

  LinkedHashMap() = default;
  LinkedHashMap(const LinkedHashMap& other) { *this = other; }
  LinkedHashMap& operator=(const LinkedHashMap& other) {
    if (this == &other) return *this;
    Clear();
    for (const auto& [key, value] : other) Add(key, value);
    return *this;
  }

  bool ContainsKey(const Key& key) const { return places.contains(key); }

  // Throws if the key already exists.
  void Add(const Key& key, Mapped value) {
    if (ContainsKey(key)) throw std::invalid_argument("The key " + ToText(key) + " already exists");
    places[key] = entries.emplace(entries.end(), key, std::move(value));
    ++version;
  }
  // Adds or replaces a value. An existing key keeps its position.
  void Set(const Key& key, Mapped value) {
    auto place = places.find(key);
    if (place == places.end()) return Add(key, std::move(value));
    place->second->second = std::move(value);
    ++version;
  }
  const Mapped& Item(const Key& key) const { return places.at(key)->second; }

  bool Remove(const Key& key) {
    auto place = places.find(key);
    if (place == places.end()) return false;
    entries.erase(place->second);
    places.erase(place);
    ++version;
    return true;
  }
  void Clear() { places.clear(), entries.clear(), ++version; }

  std::size_t Count() const { return entries.size(); }
  Enumerator begin() const { return {*this, entries.begin()}; }
  Enumerator end() const { return {*this, entries.end()}; }

  // Views of the map's keys and values. They reflect later changes.
  auto Keys() const { return std::views::keys(*this); }
  auto Values() const { return std::views::values(*this); }

  // Copies all entries into the array, starting at index. Throws if the array is too short.
  void CopyTo(std::span<std::pair<Key, Mapped>> array, std::size_t index) const {
    if (index > array.size() || array.size() - index < Count())
      throw std::out_of_range("The array is too short");
    std::ranges::copy(entries, array.subspan(index).begin());
  }

  // Returns a string such as "[a=1,b=2]".
  std::string ToString() const {
    std::string text;
    for (const auto& [key, value] : entries)
      text += (text.empty() ? "" : ",") + ToText(key) + "=" + ToText(value);
    return "[" + text + "]";
  }

 private:
  Entries entries;
  std::unordered_map<Key, typename Entries::iterator> places;
  long long version = 0;
};

}  // namespace qv
