#pragma once

#include "platform/object/Component.h"

namespace qv {

// In a level of several boards all characters share the same few places. With this on its root, one comes on
// stage when its board begins and leaves when another does.
class SeenOnItsBoard : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> look;  // all that is drawn of it

  void WhenCreated() override;
};

}  // namespace qv
