#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// Moves with the camera. When it touches one of the triggers, it starts the animator for that trigger, once
// per visit.
class TriggerCamera : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenTouched(const Contact& contact) override;

  std::vector<Ref<SceneObject>> triggers;
  std::vector<Ref<Animator>> animators;  // one for each trigger
};

// Rotates its object continuously. The angles of axes that are not enabled are set to 0.
class PlanetRotation : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { targetRotation = Place().LocalAngles(); }
  void EachFrame() override;

  bool xAsis = false, yAsis = false, zAsis = false;
  float rotationSpeedX = 0, rotationSpeedY = 0, rotationSpeedZ = 0;  // in degrees per second

 private:
  vec3 targetRotation{0, 0, 0};
};

// Shows a planet in the sky, by setting the animator trigger with the planet's name.
class PlanetsAnimationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Animate(std::string planet);

  Ref<Animator> myAnimator;
};

// Loads another scene behind the loading screen.
class GotoMap : public Component {
 public:
  static void Describe(ClassDescription& is);

  void LoadMap();

  std::string scene;
};

}  // namespace qv
