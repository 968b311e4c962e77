#pragma once

#include "platform/animate/Curve.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBaseBehaviour;
class AbstractTile;
class Animator;
class Match3BoardPiece;
class OktravexGraphicFakeTile;
class SpriteRenderer;

// One catch of the pit creature. The real tile is gone at once; the tentacle grabs a copy and sinks with it,
// and until then nothing falls into the cell.
class OktravexTentacleBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  // A creature's tentacle has sunk. Its cell is still closed.
  inline static Event<AbstractBaseBehaviour&, OktravexTentacleBehaviour&> OnTentacleEnded;

  Ref<Animator> myAnimator;
  Ref<SpriteRenderer> myRenderer;
  // How solid the two are while they sink, over the times from 0 to 1.
  Curve tentacleAlphaFallOff{1};
  Curve tileAlphaFallOff{1};
  float alphaFallOffTime = 1;  // seconds

  // The tile must stand on a piece.
  void CatchTile(AbstractBaseBehaviour& creature, AbstractTile& tileToCatch);
  Match3BoardPiece* CurrentBoardPiece() const { return currentBoardPiece.Get(); }

  // For its clip, when the grip is firm.
  void StartSinking() { isSinking = true; }
  void StopSinking();

  void EachFrame() override;

 private:
  Routine Grab();

  Ref<AbstractBaseBehaviour> myOktravex;
  Ref<Match3BoardPiece> currentBoardPiece;
  Hold closedCell;
  Ref<OktravexGraphicFakeTile> fakeTile;
  Ref<SpriteRenderer> copy;
  bool isSinking = false;
  float time = 0;
};

}  // namespace qv
