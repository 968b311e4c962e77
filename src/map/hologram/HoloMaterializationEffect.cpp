/*
 * Crossfades a solid object and its hologram by their distance from the camera. EachFrame works
 * out timePassed anew from that distance and writes it to the materials, so no state builds up;
 * Flicker runs beside it and disturbs the hologram now and then. Both write _Amplitude, so a value
 * from Flicker lasts only until EachFrame writes again.
 */
#include "map/hologram/HoloMaterializationEffect.h"

#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "platform/object/World.h"

namespace qv {

namespace {

constexpr float CALM_AMPLITUDE = 0.004f;
constexpr float FLICKER_AMPLITUDE = 0.1f;

void SetIfThere(const Ref<Renderer>& renderer, const char* property, float value) {
  if (renderer) renderer->OwnMaterial().SetNumber(property, value);
}

}  // namespace

void HoloMaterializationEffect::Describe(ClassDescription& is) {
  using Own = HoloMaterializationEffect;
  is.Named("HoloMaterializationEffect");
  is.Field("mapCamera", &Own::mapCamera);
  is.Field("materializedItem", &Own::materializedItem);
  is.Field("holoItem", &Own::holoItem);
  is.Field("holoOuterItem", &Own::holoOuterItem);
  is.Field("threshold", &Own::threshold);
  is.Field("hasInterferences", &Own::hasInterferences);
  is.Method("Materialize", &Own::Materialize);
}

void HoloMaterializationEffect::Materialize() {
  if (!mapCamera && MapController::Current()) mapCamera = MapController::Current()->cameraMap;
  timePassed = 0;
  // Without this, a repeated call would leave two Flicker routines running.
  StopRoutines();
  if (hasInterferences) Start(Flicker());
}

void HoloMaterializationEffect::EachFrame() {
  if (!mapCamera || !materializedItem) return;
  const float distance = glm::distance(mapCamera->Place().Position(), materializedItem->Place().Position());
  // With a threshold of 10, a distance of 10.25 gives 0.75. From 11 on the result is exactly 0,
  // which the comparison for the calm amplitude relies on.
  timePassed = 1 - std::clamp(distance - threshold, 0.0f, 1.0f);
  SetIfThere(materializedItem, "_Alpha", timePassed);
  SetIfThere(holoItem, "_Cutoff", 1.1f * timePassed);
  SetIfThere(holoItem, "_Amplitude", timePassed == 0 ? CALM_AMPLITUDE : 0);
  SetIfThere(holoOuterItem, "_MMultiplier", 0.42f * (1 - timePassed));
}

Routine HoloMaterializationEffect::Flicker() {
  while (true) {
    co_await Seconds(GetWorld().looks.Range(2.0f, 10.0f));
    // At 60 frames per second, fraction goes through about 0.25, 0.5 and 0.75. Below 15 it passes
    // 1 at once, and no flicker is drawn.
    for (float fraction = 0; (fraction += 15 * Object().FrameTime()) < 1;) {
      SetIfThere(holoItem, "_Amplitude", std::lerp(CALM_AMPLITUDE, FLICKER_AMPLITUDE, fraction));
      co_await NextFrame();
    }
  }
}

}  // namespace qv
