#pragma once

#include "platform/object/Component.h"

namespace qv {

// Makes the program as thrifty as the player's device asks for: up to the medium level a place that waits is
// drawn half as often. It acts once, when it is made.
class QualitySettingsConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
