#pragma once

#include "platform/object/Component.h"

namespace qv {

// Something to be seen over a few cells of the board, such as the dust where a character lands.
class BoardEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr vec2 NONE{-1, -1};

  void WhenStarted() override;

  // Lays it over so many cells, from this column (x) and row (y) to the right and down. Nothing happens if
  // there is no such cell, or no size.
  void SetOnBoard(vec2 position, vec2 boardSize, bool overrideDefaultSize);
  vec2 BoardPos() const { return boardPos; }

  float startDestroyDelay = -1;  // seconds until it goes; with -1 it stays

 private:
  vec2 boardPos = NONE;
};

}  // namespace qv
