#pragma once

#include "platform/object/Component.h"

namespace qv {

// Shows a character only while its board is being played, because characters of different boards share the
// same few positions in the scenery. Attached to the character's root.
class SeenOnItsBoard : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> look;  // parent of all visible parts of the character

  void WhenCreated() override;
};

}  // namespace qv
