#pragma once

#include <string_view>
#include <vector>

#include "platform/object/SceneObject.h"

namespace qv {

// Temporarily moves all renderers of an object to another render layer, for example to draw it in front of a
// window.
class GameObjectGraphicsLayerMover {
 public:
  explicit GameObjectGraphicsLayerMover(const SceneObject& object);

  void ChangeLayers(std::string_view layer);
  void ResetLayers();

 private:
  struct Drawn {
    Ref<SceneObject> object;
    int originalLayer;
  };
  std::vector<Drawn> drawn;
};

}  // namespace qv
