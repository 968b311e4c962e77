#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class ParticleSystem;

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

// The same for chosen particles, with colours of its own in place of the catalogue's.
class QVSpecificParticlesColorChanger : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<ParticleSystem>> particles;
  std::vector<Color> colors;  // the first one is for colour 1
  // Knows the colour, for particles that do not lie below their effect.
  Ref<QVSpecificParticlesColorChanger> brotherTinter;
  int effectColor = -1;  // until it is known

  void WhenStarted() override;
};

}  // namespace qv
