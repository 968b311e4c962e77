#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class DestroyEffect;

// On a tile or a piece: tells whoever listens that an effect touches it. Characters put them around
// themselves.
class DestroyEffectDetector : public Component {
 public:
  static void Describe(ClassDescription& is);

  Event<DestroyEffect&> OnDestroyEffectEnter, OnDestroyEffectStay, OnDestroyEffectExit;

  // Where the effect is taken to have hit, for whoever put the detector here.
  vec3 DestroyEffectPosition{0, 0, 0};

  // What it stands on; either may be missing.
  AbstractTile* Tile() const;
  AbstractBoardPiece* Piece() const;
};

}  // namespace qv
