#pragma once

#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Lets an animation fade the creature that lives on a tile, with all of its materials at once.
class TileRendererOktravexController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Renderer> myRenderer;
  float materialAlpha = 1;  // moved by the animation

  void EachFrame() override;
};

}  // namespace qv
