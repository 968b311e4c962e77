#pragma once

#include "platform/object/Component.h"

namespace qv {

class Board;

// Gives each board of a level the ground and the colour that the levels index names for it.
class BoardLook : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void ColorBoard(Board& board);
};

}  // namespace qv
