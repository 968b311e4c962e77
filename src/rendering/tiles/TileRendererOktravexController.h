#pragma once

#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Lets an animation fade all materials of the creature on a tile at the same time.
class TileRendererOktravexController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Renderer> myRenderer;
  float materialAlpha = 1;  // set by the animation

  void EachFrame() override;
};

}  // namespace qv
