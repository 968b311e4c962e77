#pragma once

#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class Sprite;

// A piece of pipe, in one of three looks.
class PipeRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> sprites;
  // For the effect that takes the pipe away: its two ends, and the seconds after which it goes.
  Ref<SceneObject> leftEdge;
  Ref<SceneObject> rightEdge;
  float destroyDelayTime = 0;

  void WhenCreated() override;
};

class ShieldRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
