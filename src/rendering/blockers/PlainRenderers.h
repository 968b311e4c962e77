#pragma once

#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class Sprite;

// Draws a piece of pipe with one of three random sprites.
class PipeRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> sprites;
  // Not used yet. Data for an effect that removes the pipe: its two ends, and the delay in seconds before it
  // is destroyed.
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
