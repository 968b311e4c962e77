#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Selects a tile's templates by colour, for tiles whose colours differ in more than their sprites. The first
// entry of each list is for colour 1. Tiles of a colour without an entry aren't drawn.
class RendererController : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> tileRenderers;
  std::vector<Ref<SceneObject>> hitByTriggerRenderers;
  std::vector<Ref<SceneObject>> tileDestroyRenderers;

  void ChangeColor(int color, Ref<SceneObject>& drawing, Ref<SceneObject>& hit,
                   Ref<SceneObject>& burst) const;
};

}  // namespace qv
