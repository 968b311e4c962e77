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

// The pit creature's tentacle, created for each catch. The real tile is removed at once; the tentacle grabs a
// copy and sinks with it. No tile falls into the cell until the tentacle has sunk.
class OktravexTentacleBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a creature's tentacle has sunk. At this point, tiles still can't fall into its cell.
  inline static Event<AbstractBaseBehaviour&, OktravexTentacleBehaviour&> OnTentacleEnded;

  Ref<Animator> myAnimator;
  Ref<SpriteRenderer> myRenderer;
  // The opacity of the tentacle and of the tile while they sink, as functions of the elapsed fraction of
  // alphaFallOffTime.
  Curve tentacleAlphaFallOff{1};
  Curve tileAlphaFallOff{1};
  float alphaFallOffTime = 1;  // seconds

  // The tile must be on a piece.
  void CatchTile(AbstractBaseBehaviour& creature, AbstractTile& tileToCatch);
  Match3BoardPiece* CurrentBoardPiece() const { return currentBoardPiece.Get(); }

  // Called by the animation clip when the tentacle has gripped the tile.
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
