#pragma once

#include "platform/object/Component.h"

// Test scripts for movements and particle effects.

namespace qv {

class Button;
class Camera;

// Moves the cube from p0 to p2 each time the component is enabled, along a quadratic Bézier curve with p1 as
// its control point. Afterwards, the cube stays at p2.
class TestScreenFish : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenEnabled() override;
  void EachFrame() override;

  // Converts a position in front of the orthographic camera to one that the perspective camera shows at the
  // same pixel.
  vec3 OrtographicToScreen(vec3 position) const;

  Ref<SceneObject> cube;
  Ref<SceneObject> p0, p1, p2;
  float speed = 1;  // fraction of the curve per second
  Ref<Camera> ortographicCamera;
  Ref<Camera> perspectiveCamera;

 private:
  vec3 start{0};
  float timer = 0;
};

// Each click plays the cached instance of an effect at a random position in front of the camera.
class ParticleSystemManagerDemo : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;

  Ref<SceneObject> particle;
  Ref<Button> button;
};

}  // namespace qv
