#pragma once

#include <algorithm>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "platform/base/Random.h"

namespace qv {

// Shuffles a list with Sattolo's algorithm, so that no element keeps its position.
template <class T>
void Shuffle(std::vector<T>& list, Random& random) {
  for (int i = static_cast<int>(list.size()) - 1; i > 0; --i) {
    using std::swap;
    swap(list[static_cast<std::size_t>(i)], list[static_cast<std::size_t>(random.Range(0, i))]);
  }
}

// Moves all elements out of a list and returns them in random order.
template <class T>
std::vector<T> ShuffleList(std::vector<T>& inputList, Random& random) {
  std::vector<T> mixed = std::exchange(inputList, {});
  for (std::size_t i = mixed.size(); i > 1; --i)
    std::swap(mixed[i - 1], mixed[static_cast<std::size_t>(random.Range(0, static_cast<int>(i)))]);
  return mixed;
}

template <class List, class T>
bool Contains(const List& list, const T& item) {
  return std::ranges::find(list, item) != std::ranges::end(list);
}

// Returns the first element whose field has this value, or null.
template <class List, class Wanted, class Field>
auto* FirstWith(List& list, Field field, const Wanted& wanted) {
  auto found = std::ranges::find(list, wanted, field);
  return found == list.end() ? nullptr : &*found;
}

template <class List, class T>
void AddOnce(List& list, const T& item) {
  if (!Contains(list, item)) list.push_back(item);
}

template <class List, class Wanted, class Field = std::identity>
void RemoveFirst(List& list, const Wanted& wanted, Field field = {}) {
  if (auto found = std::ranges::find(list, wanted, field); found != list.end()) list.erase(found);
}

template <class T>
const T& Last(const std::vector<T>& list) {
  if (list.empty()) throw std::out_of_range("Empty List");
  return list.back();
}

}  // namespace qv
