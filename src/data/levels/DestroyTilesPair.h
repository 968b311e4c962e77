#pragma once

#include <string>

#include "platform/describe/ClassInfo.h"

namespace qv {

// The name of a picture, such as "tiles/red", as level data writes it: {"name": "tiles/red"}, or null for
// none.
struct PictureName {
  static void Describe(ClassDescription& is);

  std::string name;
};

// One entry of a goal, or of what a character collects: tiles of one kind or one colour, and how many of
// them.
struct DestroyTilesPair {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  bool isByColor = false;  // any tile of this colour counts, whatever its kind
  int tileColor = 0;
  PictureName specificTileThumbnail;
  int number = 0;
  int current = 0;

  int Pending() const { return number - current; }
  bool Matches(int type, int color) const { return isByColor ? color == tileColor : type == tileType; }
};

}  // namespace qv
