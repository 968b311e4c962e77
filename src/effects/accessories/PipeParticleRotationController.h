#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class ParticleSystem;

// Rotates an effect's particles, which are designed for a row, so that they fit a column.
class PipeParticleRotationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // If empty, all particle systems on this object and its descendants are used.
  std::vector<Ref<ParticleSystem>> particleSystems;

  void WhenCreated() override;
  void SetVertical();
};

}  // namespace qv
