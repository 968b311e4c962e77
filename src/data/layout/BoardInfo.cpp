#include "data/layout/BoardInfo.h"

#include <algorithm>

#include "platform/describe/Describe.h"

namespace qv {

void AspectRatiosConf::Describe(ClassDescription& is) {
  is.Field("size", &AspectRatiosConf::size);
  is.Field("bottomDistance", &AspectRatiosConf::bottomDistance);
  is.Field("leftDistance", &AspectRatiosConf::leftDistance);
}

namespace layout {

void BoardInfo::Describe(ClassDescription& is) {
  is.Field("NumRows", &BoardInfo::NumRows);
  is.Field("NumCols", &BoardInfo::NumCols);
  is.Field("MaxBoardColors", &BoardInfo::MaxBoardColors);
  is.Field("MaxFreeFallBoardColors", &BoardInfo::MaxFreeFallBoardColors);
  is.Field("Cells", &BoardInfo::Cells);
  is.Field("Controllers", &BoardInfo::Controllers);
  is.Field("BoardPiecePrefabNames", &BoardInfo::BoardPiecePrefabNames);
  is.Field("TilePrefabNames", &BoardInfo::TilePrefabNames);
  is.Field("GenericColors", &BoardInfo::GenericColors);
  is.Field("Confs", &BoardInfo::Confs);
}

void LevelInfo::Describe(ClassDescription& is) { is.Field("boards", &LevelInfo::boards); }

std::vector<std::string> LevelInfo::GetRequiredPrefabs() const {
  std::vector<std::string> names;
  auto add = [&](const std::string& name) {
    if (!name.empty() && std::ranges::find(names, name) == names.end()) names.push_back(name);
  };
  for (const BoardInfo& board : boards) {
    for (const std::string& name : board.BoardPiecePrefabNames) add(name);
    for (const std::string& name : board.TilePrefabNames)
      if (!TileInfo::IsPseudoName(name)) add(name);
  }
  return names;
}

}  // namespace layout
}  // namespace qv
