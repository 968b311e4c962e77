#pragma once

#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class Animator;

// Draws a tile that is a small machine or creature. Its meshes and animator are enabled when the tile
// appears.
class WithAnimatorAndMeshesRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> animator;
  Ref<SceneObject> root;

  // Skips TileSpriteRenderer::WhenCreated, because there is no sprite to fade in and the board doesn't have
  // to wait for this tile.
  void WhenCreated() override { AbstractTileRenderer::WhenCreated(); }

 protected:
  void ExecuteAppearEffect() override;
};

}  // namespace qv
