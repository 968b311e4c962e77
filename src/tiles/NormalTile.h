#pragma once

#include "board/AbstractTile.h"

namespace qv {

// The ordinary coloured tile that the player matches.
class NormalTile : public AbstractTile {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
