#pragma once

#include "effects/crystal/AbstractQVDestroyEffect_CrystalBomb.h"
#include "platform/animate/Curve.h"

namespace qv {

// The crystal lifts off the board, hangs for a breath, and leaps past the viewer onto its target, wherever
// that falls.
class QVDestroyEffect_BezierCrystalBomb : public AbstractQVDestroyEffect_CrystalBomb {
 public:
  static void Describe(ClassDescription& is);

  float takeOffHeight = -1;  // by so much it grows as it rises, or shrinks
  float takeOffTime = 0.5f;
  Easing takeOffEase = OUT_BACK;
  float rechargingPause = 0.5f;
  float effectTravelTime = 1;
  Curve customEase{{{0, 0}, {1, 1}}};  // the part of the way after a part of the time

 protected:
  Routine MoveTrailAndDoLogic(Ref<AbstractTile> target, Ref<SceneObject> lock,
                              Ref<SceneObject> trail) override;
  Routine MoveTrailAndDoLogicForLayeredPiece(Ref<AbstractBoardPiece> target, Ref<SceneObject> lock,
                                             Ref<SceneObject> trail) override;

 private:
  Routine Fly(Ref<SceneObject> trail, Ref<SceneObject> target);
  Routine ShakeUntilItMoves(Ref<AbstractTile> tile);
};

// The crystal shoots through its target in a straight line and drags it off the board. It carries nothing and
// cannot aim at floors.
class QVDestroyEffect_BasicCrystalBomb : public AbstractQVDestroyEffect_CrystalBomb {
 public:
  static void Describe(ClassDescription& is);

  float delayBeforeTravel = 1;
  float effectTravelSpeed = 10;
  float travelScaleMultiplier = 0.85f;
  Easing firstStageEase = IN_QUAD;  // up to the target
  Easing easeForTrail = LINEAR;     // and beyond it
  float attractTileDuration = 0.4f;

 protected:
  Routine MoveTrailAndDoLogic(Ref<AbstractTile> target, Ref<SceneObject> lock,
                              Ref<SceneObject> trail) override;
  Routine MoveTrailAndDoLogicForLayeredPiece(Ref<AbstractBoardPiece> target, Ref<SceneObject> lock,
                                             Ref<SceneObject> trail) override;

 private:
  void AttractTileFromBoard(AbstractTile& target, SceneObject& trail);
  Routine Drag(Ref<SceneObject> copiedTileGraphics, Ref<SceneObject> trail);
};

}  // namespace qv
