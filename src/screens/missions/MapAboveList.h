#pragma once

#include "platform/object/Component.h"

namespace qv {

// While a list covers the lower part of the screen, moves the map's picture up, so that the camera's target
// stays in the centre of the visible area. Does nothing if the list is beside the map's path.
class MapAboveList : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachLateFrame() override;
  void WhenDisabled() override;

  Ref<SceneObject> list;
};

}  // namespace qv
