#pragma once

#include "platform/object/Component.h"

namespace qv {

// While a list covers the lower part of the screen, the map's picture rises with it: what the camera looks at
// stays in the middle of the room above. A list that lies beside the path leaves the map alone.
class MapAboveList : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachLateFrame() override;
  void WhenDisabled() override;

  Ref<SceneObject> list;
};

}  // namespace qv
