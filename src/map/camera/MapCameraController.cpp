/*
 * Switches on the map's camera and fades the values of its filter from their initial to their
 * final settings. InitCamera starts the fade through InitFx, which can also be called alone to
 * replay it. The routine BlendIn advances with the frame time, hands a fraction to Blend, and
 * raises OnBlendFinished at the end.
 */
#include "map/camera/MapCameraController.h"

#include "map/hologram/Orlen_LookupFilter.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void MapCameraController::Describe(ClassDescription& is) {
  using Own = MapCameraController;
  is.Named("MapCameraController");
  is.Field("camera", &Own::camera, is.FROM_OBJECT);
  is.Field("filter", &Own::filter, is.FROM_OBJECT);
  is.Field("amount_init", &Own::amount_init);
  is.Field("amount_final", &Own::amount_final);
  is.Field("bloom_intensity_init", &Own::bloom_intensity_init);
  is.Field("bloom_intensity_final", &Own::bloom_intensity_final);
  is.Field("bloom_threshold_init", &Own::bloom_threshold_init);
  is.Field("bloom_threshold_final", &Own::bloom_threshold_final);
  is.Field("depthfog_init", &Own::depthfog_init);
  is.Field("depthfog_final", &Own::depthfog_final);
  is.Field("fogcolor_alpha_init", &Own::fogcolor_alpha_init);
  is.Field("fogcolor_alpha_final", &Own::fogcolor_alpha_final);
  is.Field("blendingTotalTime", &Own::blendingTotalTime);
}

void MapCameraController::InitCamera() {
  camera->SetEnabled(true);
  InitFx();
}

void MapCameraController::InitFx() {
  // Stops a fade that is still running; otherwise two routines would write different values to the
  // same filter.
  StopRoutines();
  Start(BlendIn());
}

Routine MapCameraController::BlendIn() {
  // With a total time of 0 the loop is skipped, which also avoids the division by zero.
  for (float time = 0; time < blendingTotalTime; time += Object().FrameTime()) {
    Blend(time / blendingTotalTime);
    co_await EndOfFrame();
  }
  // The loop ends before the fraction reaches 1, so the exact final values are set here.
  Blend(1);
  OnBlendFinished();
}

void MapCameraController::Blend(float blend_amount) {
  if (!filter) return;
  filter->amount = std::lerp(amount_init, amount_final, blend_amount);
  filter->Bloom_intensity = std::lerp(bloom_intensity_init, bloom_intensity_final, blend_amount);
  filter->Bloom_threshold = std::lerp(bloom_threshold_init, bloom_threshold_final, blend_amount);
  filter->DepthFog = std::lerp(depthfog_init, depthfog_final, blend_amount);
  // The settings range to 255 but the colour's alpha to 1: 90 becomes about 0.35.
  filter->fogColor.a = std::lerp(fogcolor_alpha_init, fogcolor_alpha_final, blend_amount) / 255;
}

}  // namespace qv
