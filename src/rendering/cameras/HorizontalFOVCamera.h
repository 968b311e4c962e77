#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;

// Keeps a camera's horizontal field of view constant for all aspect ratios. Can also use a different position
// and viewport in portrait and landscape windows.
class HorizontalFOVCamera : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Settings that depend on the orientation.
  struct View {
    static void Describe(ClassDescription& is);

    bool deactivate = false;             // keep the camera's original field of view and size
    bool keepFOV = false;                // don't adapt the field of view to the window's aspect ratio
    float overrideFOV = 0;               // replaces the camera's original field of view; 0 to keep it
    Ref<SceneObject> specificTransform;  // if set, the camera is moved to this object
    vec3 posOffset{0, 0, 0};    // offset from the original position; ignored if specificTransform is set
    float scalePercent = 1;     // multiplier for the field of view and size
    vec2 viewPortCorner{0, 0};  // viewport, as fractions of the screen
    vec2 viewPortSize{1, 1};
  };

  View landscape;
  View portrait{.deactivate = true};
  // The aspect ratio (width / height) for which the camera was set up.
  float referenceAspectRatio = 1.3333334f;

  void WhenCreated() override;

  void UpdateCameraFOV();

  // Returns the camera's original field of view, or the override for the current orientation.
  float InitialFOV() const { return Current().overrideFOV != 0 ? Current().overrideFOV : initialFOV; }
  float InitialOrtoSize() const { return initialOrtoSize; }

 private:
  const View& Current() const;
  void Move(const View& view);
  void SetViewport(const View& view, float aspect);
  float NewFOV(const View& view) const;

  Ref<Camera> camera;
  float initialFOV = 60;
  float initialOrtoSize = 5;
  vec3 initialPos{0, 0, 0};
  quat initialRotation{1, 0, 0, 0};
  vec3 initialScale{1, 1, 1};
};

}  // namespace qv
