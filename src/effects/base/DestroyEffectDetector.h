#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class DestroyEffect;

// Reports effects that touch the tile or piece on the same object. Characters add detectors to the cells that
// they occupy.
class DestroyEffectDetector : public Component {
 public:
  static void Describe(ClassDescription& is);

  Event<DestroyEffect&> OnDestroyEffectEnter, OnDestroyEffectStay, OnDestroyEffectExit;

  // The position that effects aim at. Set by the code that adds the detector.
  vec3 DestroyEffectPosition{0, 0, 0};

  // The tile and the piece on the same object. Either may be null.
  AbstractTile* Tile() const;
  AbstractBoardPiece* Piece() const;
};

}  // namespace qv
