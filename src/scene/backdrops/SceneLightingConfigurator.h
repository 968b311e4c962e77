#pragma once

#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

// Applies fog to all renderers on and below its object. The colour of distant objects is blended with the fog
// colour.
class SceneLightingConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class FogMode { Linear = 1, Exponential, ExponentialSquared };

  void WhenStarted() override { SetRenderSettings(); }

  void SetRenderSettings();
  // Adds a layer of ground fog, one unit high and tinted with fogColor.
  void InitFx();

  // Returns the proportion of fog colour at this distance, from 0 to 1.
  float FogAt(float distance) const;

  bool fog = false;
  Color fogColor{1, 1, 1, 1};
  float fogStartDistance = 0;
  float fogEndDistance = 100;
  FogMode fogMode = FogMode::Linear;
};

const EnumNames& NamesOf(SceneLightingConfigurator::FogMode);

}  // namespace qv
