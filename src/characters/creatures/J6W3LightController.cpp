/*
 * Advances a time from 0 to 1 each frame and applies the gradient's colour at that time to one
 * material of the renderer.
 */
#include "characters/creatures/J6W3LightController.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"

namespace qv {

void J6W3LightController::Describe(ClassDescription& is) {
  is.Named("J6W3LightController");
  is.Field("j6Renderer", &J6W3LightController::j6Renderer);
  is.Field("materialIndex", &J6W3LightController::materialIndex);
  is.Field("colorGradient", &J6W3LightController::colorGradient);
  is.Field("gradientChangeSpeed", &J6W3LightController::gradientChangeSpeed);
}

bool J6W3LightController::HasLamp() const {
  // Valid indices run from 0 to the material count minus one. With the default index of 1, a
  // renderer with a single material has no lamp and is left alone.
  return j6Renderer && materialIndex >= 0 && materialIndex < j6Renderer->MaterialCount();
}

void J6W3LightController::WhenStarted() {
  if (HasLamp()) lightColor = j6Renderer->OwnMaterial(materialIndex).GetColor("_Color");
}

void J6W3LightController::EachFrame() {
  gradientTime += Object().FrameTime() * gradientChangeSpeed;
  // Restarts at exactly 0 and drops the excess: 0.99 plus 0.02 gives 0, not 0.01.
  if (gradientTime >= 1) gradientTime = 0;
  SetColor(colorGradient.At(gradientTime));
}

void J6W3LightController::SetColor(Color color) {
  lightColor = color;
  if (HasLamp()) j6Renderer->OwnMaterial(materialIndex).SetColor("_Color", color);
}

}  // namespace qv
