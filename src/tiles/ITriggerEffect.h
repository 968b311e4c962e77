#pragma once

#include "platform/object/Ref.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// Optional parameters for launching an effect. Most effects ignore them.
struct EffectParameters {
  float angle = 0;              // direction of a line, in degrees
  bool usesOwnerColor = false;  // if a normal tile acts as a colour bomb: destroy the tile's own colour
  bool isVertical = false;      // if a crystal bomb carries a line tile: clear a column
  Ref<AbstractBoardPiece> tappedPiece;  // for a booster that is used on a cell without a tile
  Ref<AbstractTile> targetTile;         // for effects that don't choose their own target
};

// The effect that a power tile sets off. Implemented by a component on the root object of the effect's
// template.
class ITriggerEffect {
 public:
  virtual ~ITriggerEffect() = default;

  // Called once, right after the effect has been instantiated. When the effect is over, it must call
  // TriggerTile::FinishDestruction on its owner.
  virtual void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) = 0;
};

}  // namespace qv
