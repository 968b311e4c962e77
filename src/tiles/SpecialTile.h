#pragma once

#include "board/AbstractTile.h"

namespace qv {

// What is neither an ordinary tile nor a power tile: blockers, things to bring down, missions, pipes,
// creatures.
class SpecialTile : public AbstractTile {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Which of the kind's drawings it has.
  int variant = 1;
};

}  // namespace qv
