#pragma once

#include <string_view>
#include <vector>

#include "platform/object/SceneObject.h"

namespace qv {

// Brings everything that is drawn of an object to another render layer for a while, such as in front of a
// window, and back.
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
