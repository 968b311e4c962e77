#pragma once

#include "effects/crystal/AbstractQVDestroyEffect_CrystalBomb.h"
#include "platform/animate/Curve.h"

namespace qv {

// The crystal bomb rises from the board, pauses, and flies in an arc towards the viewer and back to its
// target. If the target falls, the bomb follows it.
class QVDestroyEffect_BezierCrystalBomb : public AbstractQVDestroyEffect_CrystalBomb {
 public:
  static void Describe(ClassDescription& is);

  float takeOffHeight = -1;  // added to the bomb's scale while it rises; negative to shrink it
  float takeOffTime = 0.5f;
  Easing takeOffEase = OUT_BACK;
  float rechargingPause = 0.5f;
  float effectTravelTime = 1;
  Curve customEase{{{0, 0}, {1, 1}}};  // maps the fraction of the time to the fraction of the path

 protected:
  Routine MoveTrailAndDoLogic(Ref<AbstractTile> target, Ref<SceneObject> lock,
                              Ref<SceneObject> trail) override;
  Routine MoveTrailAndDoLogicForLayeredPiece(Ref<AbstractBoardPiece> target, Ref<SceneObject> lock,
                                             Ref<SceneObject> trail) override;

 private:
  Routine Fly(Ref<SceneObject> trail, Ref<SceneObject> target);
  Routine ShakeUntilItMoves(Ref<AbstractTile> tile);
};

// The crystal bomb flies through its target in a straight line and drags it off the board. Can't carry
// another tile or target floors.
class QVDestroyEffect_BasicCrystalBomb : public AbstractQVDestroyEffect_CrystalBomb {
 public:
  static void Describe(ClassDescription& is);

  float delayBeforeTravel = 1;
  float effectTravelSpeed = 10;
  float travelScaleMultiplier = 0.85f;
  Easing firstStageEase = IN_QUAD;  // for the flight to the target
  Easing easeForTrail = LINEAR;     // for the flight beyond the target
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
