#pragma once

#include <string>
#include <vector>

#include "data/config/Progression.h"
#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class CameraPath;

struct CustomGatePathPoint {
  static void Describe(ClassDescription& is);

  std::string name;
  float zPosition = 0;
};

// The camera's path over a chapter's map. The hub creates it from a template before the map has been loaded,
// to know where the flight ends, and then passes it to the map.
class PathInfo : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Creates the path through the camera's positions at all nodes. These come from the configuration, which
  // may be newer than the installed game.
  void WhenCreated() override;

  // Returns the camera's position when the map opens: at the level that was just played, or else at the next
  // one. Also stores its distance along the path in `distance`.
  Progression::Node GetFirstPointPositionOnPath();

  // Return the camera's rotation, position and field of view at a fraction of the path. For the position, the
  // fraction refers to the list of control points, as in CameraPath::GetControlPoint.
  quat GetFirstPointRotationOnPath() const { return GetPointRotationOnPath(0); }
  vec3 GetPointPositionOnPath(float percentage) const;
  quat GetPointRotationOnPath(float percentage) const;
  float GetPointFieldOfViewOnPath(float percentage) const;

  // Returns the z position of the gate with this name, or -1 if there is no such gate.
  float GetGatePosition(const std::string& gateName) const;

  // Both return a fraction of the path: GetAutomaticPercent up to the position currentZ, and GetCustomPercent
  // up to a level.
  static float GetAutomaticPercent(float startZ, float endZ, float currentZ) {
    return (currentZ - startZ) / (endZ - startZ);
  }
  float GetCustomPercent(int levelIndex) const {
    return levelToPathCoordCurve.At(static_cast<float>(levelIndex));
  }

  Ref<CameraPath> path;
  std::string chapter;
  float startZ = 0;
  float endZ = 0;
  float distance = 0;  // the camera's initial distance along the path
  Curve levelToPathCoordCurve;
  std::vector<CustomGatePathPoint> customGatePathPoint;
};

}  // namespace qv
