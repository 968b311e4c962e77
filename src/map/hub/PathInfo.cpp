/*
 * Turns a chapter's configured node positions into a camera path and answers queries about it.
 * WhenCreated fills the control points, endZ and the level curve, so the chapter and the path must
 * be set before it runs. GetFirstPointPositionOnPath does not use the control points: it asks the
 * configuration directly for the node where the camera starts.
 */
#include "map/hub/PathInfo.h"

#include "app/PlayerSave.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "map/camera/CameraPath.h"
#include "platform/describe/Describe.h"

namespace qv {

void CustomGatePathPoint::Describe(ClassDescription& is) {
  is.Field("name", &CustomGatePathPoint::name);
  is.Field("zPosition", &CustomGatePathPoint::zPosition);
}

void PathInfo::Describe(ClassDescription& is) {
  is.Named("PathInfo");
  is.Field("path", &PathInfo::path, is.FROM_OBJECT);
  is.Field("chapter", &PathInfo::chapter);
  is.Field("startZ", &PathInfo::startZ);
  is.Field("distance", &PathInfo::distance);
  is.Field("customGatePathPoint", &PathInfo::customGatePathPoint);
}

void PathInfo::WhenCreated() {
  constexpr vec3 STEP_BEYOND{0, 0, 5};
  const Progression& journey = DataConf::active.progression;
  const int nodes = journey.GetNodeCount(chapter);
  // Without a path or nodes, endZ and the curve keep their defaults. The return also protects the
  // back() call below, which needs at least one point.
  if (!path || nodes == 0) return;
  for (int node = 0; node < nodes; ++node)
    path->points.push_back(journey.GetNodePosition(chapter, node).position);
  path->points.push_back(path->points.back() + STEP_BEYOND);
  endZ = path->points.back().z;
  // The value 1 belongs to the node count, one more than the last node's index, just as the path
  // has one extra point after the last node.
  levelToPathCoordCurve = Curve({{0, 0}, {static_cast<float>(nodes), 1}});
}

Progression::Node PathInfo::GetFirstPointPositionOnPath() {
  const BlackBoard& board = *BlackBoard::Instance();
  // Levels count from 1 and nodes from 0, so returning from level 5 gives node 4. The lower limit
  // keeps a level number of 0 from giving node -1.
  const int level = board.cameFromGame
                        ? std::max(board.levelNumber - 1, 0)
                        : PlayerSave::Card().progression.GetNextLevelFromChapter(chapter).index;
  const Progression::Node node = DataConf::active.progression.GetNodePosition(chapter, level);
  distance = node.distance;
  return node;
}

vec3 PathInfo::GetPointPositionOnPath(float percentage) const { return path->GetControlPoint(percentage); }
quat PathInfo::GetPointRotationOnPath(float percentage) const { return path->GetPathRotation(percentage); }
float PathInfo::GetPointFieldOfViewOnPath(float percentage) const { return path->GetPathFOV(percentage); }

float PathInfo::GetGatePosition(const std::string& gateName) const {
  const auto gate = std::ranges::find(customGatePathPoint, gateName, &CustomGatePathPoint::name);
  return gate == customGatePathPoint.end() ? -1 : gate->zPosition;
}

}  // namespace qv
