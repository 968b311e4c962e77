#include "map/hub/PathInfo.h"

#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/PlayerSave.h"
#include "platform/describe/Describe.h"

namespace qv {

void CustomGatePathPoint::Describe(ClassDescription& is) {
  is.Field("name", &CustomGatePathPoint::name);
  is.Field("zPosition", &CustomGatePathPoint::zPosition);
}

void PathInfo::Describe(ClassDescription& is) {
  is.Named("PathInfo");
  is.Field("chapter", &PathInfo::chapter);
  is.Field("startZ", &PathInfo::startZ);
  is.Field("endZ", &PathInfo::endZ);
  is.Field("distance", &PathInfo::distance);
  is.Field("levelToPathCoordCurve", &PathInfo::levelToPathCoordCurve);
  is.Field("customGatePathPoint", &PathInfo::customGatePathPoint);
}

Progression::Node PathInfo::GetFirstPointPositionOnPath() {
  const BlackBoard& board = *BlackBoard::Instance();
  const int level = board.cameFromGame
                        ? std::max(board.levelNumber - 1, 0)
                        : PlayerSave::Card().progression.GetNextLevelFromChapter(chapter).index;
  const Progression::Node node = DataConf::inPlay.progression.GetNodePosition(chapter, level);
  distance = node.distance;
  return node;
}

float PathInfo::GetGatePosition(const std::string& gateName) const {
  const auto gate = std::ranges::find(customGatePathPoint, gateName, &CustomGatePathPoint::name);
  return gate == customGatePathPoint.end() ? -1 : gate->zPosition;
}

}  // namespace qv
