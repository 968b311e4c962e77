#pragma once

#include "core/quality/CalmPace.h"

namespace qv {

// A board that waits for its next move, or for the player to answer a popup over it.
class CalmBoardPace : public CalmPace {
 public:
  static void Describe(ClassDescription& is);

 protected:
  bool IsWaiting() const override;
};

}  // namespace qv
