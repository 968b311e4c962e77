#pragma once

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class Camera;

// The lens of the robot that presents the map; null without a hub.
SceneObject* RobotsProjectorPoint();

// The fan of light from the robot's lens. It flickers faster while the map moves.
class ProjectorBeamController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void UpdateSpeed(float diff);

  Ref<Animator> myAnimator;
  Curve speedCurve;  // by the camera's speed, where 1 is maxDeltaSensibility
  float maxDeltaSensibility = 1;
  float maxAnimatorSpeed = 1;
  float lerpPower = 1;
};

// The light that the projector throws: a spot where the lens is seen, and the panels at the map's far end,
// which run out with the scan and then keep their distance from the camera.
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
