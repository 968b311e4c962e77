/*
 * Imitates fog by blending the materials of renderers towards the fog colour, by an amount that
 * depends on their depth. SetRenderSettings works out that amount once per call, so if a renderer
 * moves or a fog field changes, it has to be called again. InitFx is a separate step that adds the
 * mist layer.
 */
#include "scene/backdrops/SceneLightingConfigurator.h"

#include "core/log/Debug.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"
#include "scene/layout/Stage.h"

namespace qv {

const EnumNames& NamesOf(SceneLightingConfigurator::FogMode) {
  // Must stay in step with the enumerators of FogMode, which count up from 1.
  static const EnumNames names{{"Linear", 1}, "Exponential", "ExponentialSquared"};
  return names;
}

void SceneLightingConfigurator::Describe(ClassDescription& is) {
  using Self = SceneLightingConfigurator;
  is.Named("SceneLightingConfigurator");
  is.Field("fog", &Self::fog);
  is.Field("fogColor", &Self::fogColor);
  is.Field("fogStartDistance", &Self::fogStartDistance);
  is.Field("fogEndDistance", &Self::fogEndDistance);
  is.Field("fogMode", &Self::fogMode);
  is.Method("SetRenderSettings", &Self::SetRenderSettings);
  is.Method("InitFx", &Self::InitFx);
}

// Halfway between start and end, the result is 0.5 for Linear, about 0.78 for Exponential and
// about 0.53 for ExponentialSquared. Nearer than the start it is 0. The minimum of 1e-3 for the
// range prevents a division by zero if start and end are equal.
float SceneLightingConfigurator::FogAt(float distance) const {
  if (!fog) return 0;
  const float way =
      std::max(distance - fogStartDistance, 0.0f) / std::max(fogEndDistance - fogStartDistance, 1e-3f);
  if (fogMode == FogMode::Linear) return std::min(way, 1.0f);
  // With both exponential modes, the fog reaches 95 % at the end distance.
  return 1 - std::exp(-3 * (fogMode == FogMode::Exponential ? way : way * way));
}

void SceneLightingConfigurator::SetRenderSettings() {
  for (Renderer* renderer : Object().FindAllInTree<Renderer>(Search::ALL)) {
    Material& material = renderer->OwnMaterial();
    material.SetColor("_FlashColor", fogColor);
    // Only the depth along z counts, so objects side by side at the same z get the same fog.
    // Without fog the amount is 0, which also clears the flash left by an earlier call.
    material.SetNumber("_Flash", FogAt(renderer->Place().Position().z - STAGE_CAMERA_POSITION.z));
  }
}

void SceneLightingConfigurator::InitFx() {
  const auto* bank = fog ? FindTemplate<SpriteRenderer>("templates/layouts/parts/mist") : nullptr;
  if (!bank) return;
  Debug::Log("INIT FOG FX");
  // Multiplying keeps the template's own tint and transparency in the result. Another call adds
  // another layer.
  GetWorld().Instantiate(*bank, &Object()).color *= fogColor;
}

}  // namespace qv
