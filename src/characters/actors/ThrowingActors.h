#pragma once

#include <string>
#include <vector>

#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/flights/TravelNodes.h"

namespace qv {

// Sends something to each of the chosen cells, and is busy until all of it has arrived.
class AbstractThrowingActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  bool spawnTilesInSteps = false;  // one after the other
  float timeBetweenSteps = 0.3f;
  BaseBehaviour::FinalLogic onFakeTileReachesLogic = BaseBehaviour::FinalLogic::SpawnTile;

 protected:
  Routine LogicChain() final;

  // The flight to the target of this number.
  virtual Routine Throw(Ref<AbstractBoardPiece> targetPiece, std::size_t number) = 0;
  virtual void WhenAllAreThrown() {}
};

// Throws the picture of a tile from the character to each cell.
class ThrowFakeTileAtBaseBehaviourActor : public AbstractThrowingActor {
 public:
  static void Describe(ClassDescription& is);

  std::string fakeTileRendererName;  // the path of its template
  Ref<SceneObject> trailFakeTilePrefab;
  Ref<SceneObject> effectAfterSpawnPrefab;
  Ref<SceneObject> originAnimTransform;  // its own object unless told otherwise
  float placingSpeed = 10;
  Curve animCurve = EVEN_FLIGHT;
  float timeToDestroyFakeTile = 0;  // seconds after it has landed
  std::string customLayerFakeTile;

  // Where the character is seen, in the board's space.
  SceneObject& SpawnFakeTile() const;
  SceneObject& CopyTile(const SceneObject& fakeTilePrefab, vec3 worldOriginPosition) const;

 protected:
  Routine Throw(Ref<AbstractBoardPiece> targetPiece, std::size_t number) override;

 private:
  void CheckNames(Reading& reading);
};

// Lets a flyer cross the screen over each cell. The player may go on as soon as all have set out.
class ThrowGraphicAndMoveByBaseBehaviour : public AbstractThrowingActor {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> graphicPrefab;
  std::vector<TravelNodes> travelCoords;  // used in turn
  float moveSpeed = 10;
  Curve moveAnimCurve = EVEN_FLIGHT;
  float distanceFromTileToDoLogic = 1.3f;
  std::string movementAudioEvent;

 protected:
  Routine Throw(Ref<AbstractBoardPiece> targetPiece, std::size_t number) override;
  void WhenAllAreThrown() override {
    if (!travelCoords.empty()) baseBehaviour->EnableInputEarly();
  }
};

}  // namespace qv
