#pragma once

#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

// Spares the machine while the player thinks: a board that waits for its next move needs fewer frames.
class CalmBoardPace : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

 private:
  Hold calm;
};

}  // namespace qv
