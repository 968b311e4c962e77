#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// Shows one object once a character has joined the crew, and another one until then. This avoids revealing
// characters that are still secret in the album.
class Acquaintance : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::string character;
  std::string chapter;  // the planet on which the character joins
  Ref<SceneObject> onceMet;
  Ref<SceneObject> untilThen;
};

}  // namespace qv
