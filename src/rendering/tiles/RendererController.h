#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Gives a tile drawings of its own for each colour, where they differ in more than their sprites. The first
// entry belongs to colour 1; a colour without an entry has no drawing.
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
