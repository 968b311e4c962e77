#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// Rides with the camera, and wakes a piece of scenery when it meets that one's box: once a visit.
class TriggerCamera : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenTouched(const Contact& contact) override;

  std::vector<Ref<SceneObject>> triggers;
  std::vector<Ref<Animator>> animators;  // one for each
};

// Turns its object all the time. About an axis that is not chosen it has no angle at all.
class PlanetRotation : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { targetRotation = Place().LocalAngles(); }
  void EachFrame() override;

  bool xAsis = false, yAsis = false, zAsis = false;
  float rotationSpeedX = 0, rotationSpeedY = 0, rotationSpeedZ = 0;  // degrees a second

 private:
  vec3 targetRotation{0, 0, 0};
};

// Brings a planet into the sky, by the trigger of its name.
class PlanetsAnimationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Animate(std::string planet);

  Ref<Animator> myAnimator;
};

// Leads to another scene, by way of the loading screen.
class GotoMap : public Component {
 public:
  static void Describe(ClassDescription& is);

  void LoadMap();

  std::string scene;
};

}  // namespace qv
