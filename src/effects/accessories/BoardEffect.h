#pragma once

#include "platform/object/Component.h"

namespace qv {

// A visual effect over a few cells of the board, such as the dust where a character lands.
class BoardEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr vec2 NONE{-1, -1};

  void WhenStarted() override;

  // Places the effect over boardSize cells. `position` is the top-left cell, with the column as x and the row
  // as y. Does nothing if the cell doesn't exist or either argument is NONE.
  void SetOnBoard(vec2 position, vec2 boardSize, bool overrideDefaultSize);
  vec2 BoardPos() const { return boardPos; }

  float startDestroyDelay = -1;  // seconds until the object is destroyed; -1 to keep it

 private:
  vec2 boardPos = NONE;
};

}  // namespace qv
