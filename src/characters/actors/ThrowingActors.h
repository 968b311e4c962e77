#pragma once

#include <string>
#include <vector>

#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/flights/TravelNodes.h"

namespace qv {

// Throws something at each of the chosen cells and waits until everything has arrived.
class AbstractThrowingActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  bool spawnTilesInSteps = false;  // whether to throw the objects one after another
  float timeBetweenSteps = 0.3f;
  BaseBehaviour::FinalLogic onFakeTileReachesLogic = BaseBehaviour::FinalLogic::SpawnTile;

 protected:
  Routine LogicChain() final;

  // Throws something at one target. `number` is the index of the throw.
  virtual Routine Throw(Ref<AbstractBoardPiece> targetPiece, std::size_t number) = 0;
  virtual void WhenAllAreThrown() {}
};

// Throws a copy of a tile's picture from the character to each cell.
class ThrowFakeTileAtBaseBehaviourActor : public AbstractThrowingActor {
 public:
  static void Describe(ClassDescription& is);

  std::string fakeTileRendererName;  // path of the thrown object's template
  Ref<SceneObject> trailFakeTilePrefab;
  Ref<SceneObject> effectAfterSpawnPrefab;
  Ref<SceneObject> originAnimTransform;  // default: this component's object
  float placingSpeed = 10;
  Curve animCurve = LINEAR_FLIGHT;
  float timeToDestroyFakeTile = 0;  // seconds after landing
  std::string customLayerFakeTile;

  // Creates the thrown object on the board's plane, at the point where the player sees the character.
  SceneObject& SpawnFakeTile() const;
  SceneObject& CopyTile(const SceneObject& fakeTilePrefab, vec3 worldOriginPosition) const;

 protected:
  Routine Throw(Ref<AbstractBoardPiece> targetPiece, std::size_t number) override;

 private:
  void CheckNames(Reading& reading);
};

// Sends one object per target across the screen, over the target's cell. The player can swap tiles again as
// soon as all objects have started.
class ThrowGraphicAndMoveByBaseBehaviour : public AbstractThrowingActor {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> graphicPrefab;
  std::vector<TravelNodes> travelCoords;  // one route per throw, repeated if there are more throws
  float moveSpeed = 10;
  Curve moveAnimCurve = LINEAR_FLIGHT;
  float distanceFromTileToDoLogic = 1.3f;
  std::string movementAudioEvent;

 protected:
  Routine Throw(Ref<AbstractBoardPiece> targetPiece, std::size_t number) override;
  void WhenAllAreThrown() override {
    if (!travelCoords.empty()) baseBehaviour->EnableInputEarly();
  }
};

}  // namespace qv
