#pragma once

#include "board/AbstractBoardController.h"

namespace qv {

class SpriteRenderer;

// Rides on the view of a board that is larger than the screen, and darkens the little that is seen beyond
// its window, on each side where the board goes on. A rod stands where even that ends.
class MegaBoardShades : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  // To the left, above, to the right and below. Each is drawn for the upper side.
  std::vector<Ref<SpriteRenderer>> shades;
  std::vector<Ref<SpriteRenderer>> rods;

  void InitComponent() override { isBuilt = true; }
  void EachLateFrame() override;

 private:
  bool isBuilt = false;  // the board has cells
};

}  // namespace qv
