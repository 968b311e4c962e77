#pragma once

#include "board/AbstractTile.h"

namespace qv {

// Any tile that is neither a normal tile nor a power tile: blockers, drop tiles, mission items, pipes and
// creatures.
class SpecialTile : public AbstractTile {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Selects one of several visuals for this tile type.
  int variant = 1;
};

}  // namespace qv
