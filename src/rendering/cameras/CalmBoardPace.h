#pragma once

#include "core/quality/CalmPace.h"

namespace qv {

// Lowers the frame rate while the board waits for the next move, or for the player to answer a popup.
class CalmBoardPace : public CalmPace {
 public:
  static void Describe(ClassDescription& is);

 protected:
  bool IsWaiting() const override;
};

}  // namespace qv
