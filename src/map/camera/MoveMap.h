#pragma once

#include "map/flow/MapStep.h"

namespace qv {

// Moves the camera to the next node after a new level has been won.
class MoveMap : public MapStep {
 public:
  static void Describe(ClassDescription& is);

  bool CheckCondition() override { return CameFromNewWin() && NextLevel().index < NodeCount() - 1; }
  void Action() override;
};

}  // namespace qv
