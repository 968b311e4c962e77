#pragma once

#include <vector>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Sprite;

// Adapts its object to the colour of the tile: changes the sprite, or tints the sprite, text or particles.
// The first entry of each list is for colour 1.
class TileColorLook : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> sprites;
  std::vector<Color> tints;

  // Does nothing for colours without an entry.
  void Show(int tileColor);
};

}  // namespace qv
