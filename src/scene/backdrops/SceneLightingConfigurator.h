#pragma once

#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

// Fog: the farther from the eye what stands below this object is, the more it takes on the fog's colour.
class SceneLightingConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class FogMode { Linear = 1, Exponential, ExponentialSquared };

  void WhenStarted() override { SetRenderSettings(); }

  void SetRenderSettings();
  // Lays a bank of the same fog on the ground, one unit high.
  void InitFx();

  // How much of the fog's colour is seen at this distance, from 0 to 1.
  float FogAt(float distance) const;

  bool fog = false;
  Color fogColor{1, 1, 1, 1};
  float fogStartDistance = 0;
  float fogEndDistance = 100;
  FogMode fogMode = FogMode::Linear;
};

const EnumNames& NamesOf(SceneLightingConfigurator::FogMode);

}  // namespace qv
