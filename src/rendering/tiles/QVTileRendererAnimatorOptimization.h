#pragma once

#include <string_view>

#include "platform/animate/StateScript.h"
#include "platform/object/Ref.h"

namespace qv {

class Animator;

// Lets a tile's animator rest as soon as nothing of it moves any more: a full board has eighty of them. It is
// attached to each state that ends in calm. The first layer shows the glow, the second the tile's movements.
class QVTileRendererAnimatorOptimization : public StateScript {
 public:
  static void Describe(ClassDescription& is);

  void WhenEntered(Animator&, int) override { endStateReached = false; }
  void EachUpdate(Animator& animator, int layer) override;

 private:
  bool endStateReached = false;
};

// Wakes such an animator and plays this state, on whichever layer has it. Harmless without one.
void WakeFor(const Ref<Animator>& animator, std::string_view state);

}  // namespace qv
