#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class ParticleSystem;

// Turns the particles of an effect that was drawn for a row, so that it fits a column.
class PipeParticleRotationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // All from here down, unless content names some.
  std::vector<Ref<ParticleSystem>> particleSystems;

  void WhenCreated() override;
  void SetVertical();
};

}  // namespace qv
