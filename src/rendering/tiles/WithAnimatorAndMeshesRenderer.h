#pragma once

#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class Animator;

// The drawing of a tile that is a little machine or creature: meshes below one object, moved by an animator.
// Both are switched on when it appears.
class WithAnimatorAndMeshesRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> animator;
  Ref<SceneObject> root;

  // It has no sprite to fade in, and nobody waits for it to appear.
  void WhenCreated() override { AbstractTileRenderer::WhenCreated(); }

 protected:
  void ExecuteAppearEffect() override;
};

}  // namespace qv
