#pragma once

#include <string>

#include "platform/describe/ClassInfo.h"

namespace qv {

// The name of an image, such as "tiles/red". In level data, it is written as {"name": "tiles/red"}, or as
// null if there is no image.
struct PictureName {
  static void Describe(ClassDescription& is);

  std::string name;
};

// A number of tiles of one type or colour that have to be collected, for a goal or by a character.
struct DestroyTilesPair {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  bool isByColor = false;  // whether all tiles of tileColor count, regardless of their type
  int tileColor = 0;
  PictureName specificTileThumbnail;
  int number = 0;
  int current = 0;

  int Pending() const { return number - current; }
  bool Matches(int type, int color) const { return isByColor ? color == tileColor : type == tileType; }
};

}  // namespace qv
