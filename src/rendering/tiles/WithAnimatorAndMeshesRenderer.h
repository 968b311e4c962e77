#pragma once

#include "rendering/tiles/AbstractTileRenderer.h"

namespace qv {

class Animator;

// The drawing of a tile that is a little machine or creature: meshes below one object, moved by an animator.
// Both are switched on when it appears.
class WithAnimatorAndMeshesRenderer : public AbstractTileRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> animator;
  Ref<SceneObject> root;

 protected:
  void ExecuteAppearEffect() override;
};

}  // namespace qv
