#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class ParticleSystem;

// Tints the particles, trails and sprites on this object and its descendants with the effect's colour.
class QVParticlesColorChanger : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The name of a gradient in the colour catalogue.
  std::string colorKey = "Effect";
  // Overrides the effect's colour.
  std::optional<int> ownColor;

  void WhenStarted() override;
};

// Tints selected particle systems with its own colours instead of the catalogue's.
class QVSpecificParticlesColorChanger : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<ParticleSystem>> particles;
  std::vector<Color> colors;  // the entry for colour 1 comes first
  // Provides the colour for particles that aren't below their effect in the hierarchy.
  Ref<QVSpecificParticlesColorChanger> brotherTinter;
  int effectColor = -1;  // -1 until the effect's colour is known

  void WhenStarted() override;
};

}  // namespace qv
