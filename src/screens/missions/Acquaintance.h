#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// Somebody who shows up only once they have joined the crew, as the album knows; until then another one
// stands in. So nobody greets the player who is still a secret elsewhere.
class Acquaintance : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::string character;
  std::string chapter;  // where they join
  Ref<SceneObject> onceMet;
  Ref<SceneObject> untilThen;
};

}  // namespace qv
