#pragma once

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class Camera;

// Returns the lens of the robot that presents the map, or null if there is no hub or no robot.
SceneObject* RobotsProjectorPoint();

// The beam of light from the robot's lens. It flickers faster while the map is moving.
class ProjectorBeamController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void UpdateSpeed(float diff);

  Ref<Animator> myAnimator;
  Curve speedCurve;  // maps the camera's speed, divided by maxDeltaSensibility, to the animation speed
  float maxDeltaSensibility = 1;
  float maxAnimatorSpeed = 1;
  float lerpPower = 1;
};

// The light of the projector: a spot where the lens is on the screen, and panels at the far end of the map.
// The panels move away with the scan, and then keep their distance from the camera.
class ProjectorFxController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Initialize(Camera& seesLens, Camera& seesMap, SceneObject& followed, Ref<SceneObject> lens,
                  float fillTime);
  void EachLateFrame() override;

  Ref<SceneObject> projectorPanels;
  Ref<SceneObject> projectorOrigin;
  float planesZetaOffset = 0;

 private:
  Ref<SceneObject> brivoProjector;
  Ref<Camera> brivobayCamera;
  Ref<Camera> mapCamera;
  Ref<SceneObject> projectorFollowed;
  float projectorZetaOffset = 0;
  float timeOfInitialFill = 0;
  float currentFillTime = 0;
};

}  // namespace qv
