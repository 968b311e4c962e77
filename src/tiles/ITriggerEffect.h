#pragma once

#include "platform/object/Ref.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// What whoever launches an effect can tell it beyond its owner. Most effects need nothing of it.
struct EffectParameters {
  float angle = 0;                      // of a line, in degrees
  bool usesOwnerColor = false;          // an ordinary tile plays the colour bomb: its own colour goes
  bool isVertical = false;              // the line tile that a crystal bomb carries away destroys columns
  Ref<AbstractBoardPiece> tappedPiece;  // where a booster is used that finds no tile there
  Ref<AbstractTile> targetTile;         // for an effect that does not look for one
};

// What a power tile sets off. A component on the root of an effect's template fulfils it.
class ITriggerEffect {
 public:
  virtual ~ITriggerEffect() = default;

  // Called once, right after the effect has been made. When it is over, the effect lets its owner go with
  // TriggerTile::FinishDestruction.
  virtual void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) = 0;
};

}  // namespace qv
