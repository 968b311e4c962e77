#pragma once

#include "platform/object/Component.h"

// Scripts of the bench that try flights and sparks.

namespace qv {

class Button;
class Camera;

// Flies an object from one point to another in a bow that a third one pulls, whenever it is switched on.
// Afterwards the object stays with the goal.
class TestScreenFish : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenEnabled() override;
  void EachFrame() override;

  // Where the one camera sees what the other one sees at this place.
  vec3 OrtographicToScreen(vec3 position) const;

  Ref<SceneObject> cube;
  Ref<SceneObject> p0, p1, p2;
  float speed = 1;  // flights a second
  Ref<Camera> ortographicCamera;
  Ref<Camera> perspectiveCamera;

 private:
  vec3 start{0};
  float timer = 0;
};

// Each click plays the one kept copy of an effect somewhere in front of the camera.
class ParticleSystemManagerDemo : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;

  Ref<SceneObject> particle;
  Ref<Button> button;
};

}  // namespace qv
