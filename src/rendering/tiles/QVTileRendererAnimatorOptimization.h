#pragma once

#include <string_view>

#include "platform/animate/StateScript.h"
#include "platform/object/Ref.h"

namespace qv {

class Animator;

// Disables a tile's animator once the tile is idle, because a full board has about eighty animators. Add this
// script to each state that ends with the tile at rest. The animator's first layer contains the glow, the
// second the tile's movements.
class QVTileRendererAnimatorOptimization : public StateScript {
 public:
  static void Describe(ClassDescription& is);

  void WhenEntered(Animator&, int) override { endStateReached = false; }
  void EachUpdate(Animator& animator, int layer) override;

 private:
  bool endStateReached = false;
};

// Plays the state on each layer that has it. First enables the animator, which may have been disabled while
// the tile was idle. Does nothing if the animator is null.
void EnableAndPlay(const Ref<Animator>& animator, std::string_view state);

}  // namespace qv
