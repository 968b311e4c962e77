#pragma once

#include <optional>
#include <vector>

#include "map/flow/FlowAction.h"
#include "platform/animate/Curve.h"

namespace qv {

class Material;
class ProjectorBeamController;
class Renderer;

// Reveals the map with a scan from the camera to the horizon, and shows the nodes that the scan has passed.
// Afterwards, keeps the robot's projector running.
//
// The materials of the map are only visible up to the depth "_Distance", and fade out over the
// "_FadeDistance" before it.
class MapHologramEffect : public FlowAction {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void Action() override;

  Ref<Renderer> floorRenderer;
  // The scan affects everything that shares a material with one of these renderers.
  std::vector<Ref<Renderer>> buildsRenderer;
  float timeToFillMap = 1;
  float delay = 0.3f;  // seconds before the nodes appear
  float minHologramFadeDistance = 5;
  float maxHologramFloorDistance = 85;  // depth at which the scan ends
  float maxHologramDistance = 85;       // depth up to which the map is visible afterwards
  float finalFarPlane = 300;
  // Maps the camera's distance along its path to the fade distance of the floor.
  Curve maxFadeDistanceHologramCurve;

  bool isProjectorEnabled = true;
  Ref<SceneObject> projectorFxPrefab;
  Ref<SceneObject> brivoProjector;  // source of the light if no robot presents the map
  Ref<ProjectorBeamController> projectorBeam;

  bool isScanning = false;
  bool scanningWasFinished = false;

 private:
  Routine LaunchNodes();
  Routine Scan();
  Routine Finish();
  Routine RunProjector();
  float FloorsFadeDistance() const;
  void SetOnMap(const char* property, float value);
  void MakeProjectorEffect();

  std::optional<float> farPlane;  // the camera's original far plane
  RoutineRef scan;
};

}  // namespace qv
