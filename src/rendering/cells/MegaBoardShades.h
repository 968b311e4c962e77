#pragma once

#include "board/AbstractBoardController.h"

namespace qv {

class SpriteRenderer;

// Darkens the strip of a large board that is visible beyond the board's window (see MegaBoardLevel), on each
// side where the board continues, and draws a rod at the end of the strip. Moves with the board's window.
class MegaBoardShades : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  // The sprites on the left, top, right and bottom, in this order. Their pictures are drawn for the top, and
  // the template rotates them.
  std::vector<Ref<SpriteRenderer>> shades;
  std::vector<Ref<SpriteRenderer>> rods;

  void InitComponent() override { isBuilt = true; }
  void EachLateFrame() override;

 private:
  bool isBuilt = false;  // whether the board's cells have been created
};

}  // namespace qv
