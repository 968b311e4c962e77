#pragma once

#include <vector>

#include "platform/base/Log.h"

namespace qv {

class Component;

// The components that want one kind of frame call, in the order in which they came to work.
class FrameList {
 public:
  explicit FrameList(int kind) : kind(kind) {}
  void Add(Component& component);
  void Remove(Component& component);

  // Calls everybody who was there at the beginning and still is. An error in one call keeps no other back.
  template <class F>
  void Run(const char* place, F call) {
    CloseGaps();
    ++running;
    for (std::size_t i = 0, count = all.size(); i < count; ++i)
      if (Component* component = all[i]) Contain(place, [&] { call(*component); });
    --running;
  }

 private:
  void CloseGaps();

  int kind;
  bool gaps = false;
  int running = 0;
  std::vector<Component*> all;
};

}  // namespace qv
