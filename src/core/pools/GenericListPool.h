#pragma once

#include <deque>
#include <vector>

namespace qv {

// Lists whose memory is used again, for searches that run at every move.
template <class T>
class GenericListPool {
 public:
  // An empty list.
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

  // How many lists wait for their next use.
  static std::size_t Balance() { return unusedLists.size(); }

 private:
  inline static std::deque<std::vector<T>> unusedLists;
};

}  // namespace qv
