#pragma once

#include <optional>
#include <vector>

#include "map/flow/FlowAction.h"
#include "platform/animate/Curve.h"

namespace qv {

class Material;
class ProjectorBeamController;
class Renderer;

// The step of the flow that scans a map into view, from the camera to the horizon, with its nodes growing in
// behind the scan. Afterwards it keeps the robot's projector running.
//
// The materials of the map end at the depth "_Distance", and fade over the "_FadeDistance" before it.
class MapHologramEffect : public FlowAction {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void Action() override;

  Ref<Renderer> floorRenderer;
  std::vector<Ref<Renderer>> buildsRenderer;  // the scan reaches all that shares a material with one of them
  float timeToFillMap = 1;
  float delay = 0.3f;  // before the nodes may show
  float minHologramFadeDistance = 5;
  float maxHologramFloorDistance = 85;  // where the scan ends,
  float maxHologramDistance = 85;       // and how far the map reaches afterwards
  float finalFarPlane = 300;
  Curve maxFadeDistanceHologramCurve;  // the floor's, by the camera's distance along its path

  bool isProjectorEnabled = true;
  Ref<SceneObject> projectorFxPrefab;
  Ref<SceneObject> brivoProjector;  // where the light comes from if no robot presents the map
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

  std::optional<float> farPlane;  // the camera's own
  RoutineRef scan;
};

}  // namespace qv
