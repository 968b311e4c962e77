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

// What is known of the way that the camera takes over a chapter's map. The hub makes it from its template
// before the map is there, to know where to fly, and hands it to the map.
class PathInfo : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Lays the rail through the camera's poses at all nodes, which may have been published after the game.
  void WhenCreated() override;

  // Where the camera stands when the map opens: at the level that was just played, or else at the next one.
  // Notes its distance.
  Progression::Node GetFirstPointPositionOnPath();

  // The camera's rail at a part of its length; the position is that of a control point.
  quat GetFirstPointRotationOnPath() const { return GetPointRotationOnPath(0); }
  vec3 GetPointPositionOnPath(float percentage) const;
  quat GetPointRotationOnPath(float percentage) const;
  float GetPointFieldOfViewOnPath(float percentage) const;

  // -1 if there is no such gate.
  float GetGatePosition(const std::string& gateName) const;

  // How much of the way lies behind a depth, or behind a level.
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
  float distance = 0;  // along the path, at which the map's camera begins
  Curve levelToPathCoordCurve;
  std::vector<CustomGatePathPoint> customGatePathPoint;
};

}  // namespace qv
