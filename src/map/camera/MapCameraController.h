#pragma once

#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
class Orlen_LookupFilter;

// Enables a map's camera, and fades in the planet's lighting effects.
class MapCameraController : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnBlendFinished;

  void InitCamera();
  void InitFx();

  // Interpolates the lighting effects between their initial values (0) and their final values (1).
  void Blend(float blend_amount);

  Ref<Camera> camera;
  Ref<Orlen_LookupFilter> filter;
  float amount_init = 0, amount_final = 0.83f;
  float bloom_intensity_init = 0, bloom_intensity_final = 0.1f;
  float bloom_threshold_init = 0, bloom_threshold_final = 0.179f;
  float depthfog_init = 0, depthfog_final = 0.94f;
  float fogcolor_alpha_init = 0, fogcolor_alpha_final = 90;  // from 0 to 255
  float blendingTotalTime = 1;

 private:
  Routine BlendIn();
};

}  // namespace qv
