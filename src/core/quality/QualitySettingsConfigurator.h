#pragma once

#include "platform/object/Component.h"

namespace qv {

// Saves power on devices up to medium quality: while a scene is only waiting for the player, it is rendered
// at a lower frame rate. The device is only checked when this component is created.
class QualitySettingsConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
