#pragma once

#include "platform/object/Component.h"

namespace qv {

class Board;

// Gives each board of a level the background and colour that are set in the level data.
class BoardLook : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void ColorBoard(Board& board);
};

}  // namespace qv
