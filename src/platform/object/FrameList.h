#pragma once

#include <vector>

#include "platform/base/Log.h"

namespace qv {

class Component;

// The components on which EachPhysicsStep, EachFrame or EachLateFrame is called, in the order in which they
// became active. There is one list for each of these hooks.
class FrameList {
 public:
  explicit FrameList(int kind) : kind(kind) {}
  void Add(Component& component);
  void Remove(Component& component);

  // Calls every component that was in the list at the start and is still in it. An error in one call doesn't
  // affect the others.
  template <class F>
  void Run(const char* place, F call) {
    CloseGaps();
    ++running;
    for (std::size_t i = 0, count = all.size(); i < count; ++i)
      if (Component* component = all[i]) CatchAndLog(place, [&] { call(*component); });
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
