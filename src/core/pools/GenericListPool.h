#pragma once

#include <deque>
#include <vector>

namespace qv {

// Reuses the memory of lists that are needed frequently but only for a short time.
template <class T>
class GenericListPool {
 public:
  // Returns an empty list, reusing the memory of a recycled one if possible.
  static std::vector<T> GetList() {
    if (unusedLists.empty()) return {};
    std::vector<T> list = std::move(unusedLists.front());
    unusedLists.pop_front();
    return list;
  }

  static void RecycleList(std::vector<T>&& list) {
    list.clear();
    unusedLists.push_back(std::move(list));
  }

  // Returns the number of recycled lists that are available.
  static std::size_t Balance() { return unusedLists.size(); }

 private:
  inline static std::deque<std::vector<T>> unusedLists;
};

}  // namespace qv
