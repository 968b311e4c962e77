#pragma once

#include <vector>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Sprite;

// A part of what is drawn for a tile that looks different for each colour of tile: the sprite of its object,
// or the tint of its sprite, text or particles. The first entry belongs to colour 1.
class TileColorLook : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> sprites;
  std::vector<Color> tints;

  // A colour without an entry changes nothing.
  void Show(int tileColor);
};

}  // namespace qv
