#pragma once

#include <optional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

// Gives the particles, trails and sprites from here down the colour that their effect works on.
class QVParticlesColorChanger : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The name of a gradient of the colour catalogue.
  std::string colorKey = "Effect";
  // In place of the effect's colour.
  std::optional<int> ownColor;

  void WhenStarted() override;
};

}  // namespace qv
