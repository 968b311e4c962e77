#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;

// Keeps what a scene's camera sees from left to right, whatever the window's shape, and gives it another
// place and another part of the screen in upright and in wide windows.
class HorizontalFOVCamera : public Component {
 public:
  static void Describe(ClassDescription& is);

  // What differs between the two orientations.
  struct View {
    static void Describe(ClassDescription& is);

    bool deactivate = false;             // keeps the camera's own angle or size
    bool keepFOV = false;                // the angle is not worked out from the window's shape
    float overrideFOV = 0;               // in place of the camera's own angle; 0 for none
    Ref<SceneObject> specificTransform;  // stands where this object stands, if there is one
    vec3 posOffset{0, 0, 0};             // otherwise this far from its own place
    float scalePercent = 1;              // makes the angle or size larger
    vec2 viewPortCorner{0, 0};           // its part of the screen
    vec2 viewPortSize{1, 1};
  };

  View landscape;
  View portrait{.deactivate = true};
  // The shape for which the camera was set up, as width by height.
  float referenceAspectRatio = 1.3333334f;

  void WhenCreated() override;

  void UpdateCameraFOV();

  // What it was set up with, for the present orientation.
  float InitialFOV() const { return Current().overrideFOV != 0 ? Current().overrideFOV : initialFOV; }
  float InitialOrtoSize() const { return initialOrtoSize; }

 private:
  const View& Current() const;
  void Move(const View& view);
  void AimAtPartOfScreen(const View& view, float aspect);
  float NewFOV(const View& view) const;

  Ref<Camera> camera;
  float initialFOV = 60;
  float initialOrtoSize = 5;
  vec3 initialPos{0, 0, 0};
  quat initialRotation{1, 0, 0, 0};
  vec3 initialScale{1, 1, 1};
};

}  // namespace qv
