#pragma once

#include <vector>

#include "characters/creatures/CreatureBehaviour.h"
#include "characters/creatures/worm/TunnelPaths.h"
#include "platform/base/Hold.h"

namespace qv {

// The worm. It digs from its hole to the column that holds the most of what it hunts, destroys that column
// cell by cell, and comes up at its other hole; the next time it goes the other way. What moves here is only
// the mark that carries its dust: a WormStage beside it hides and shows the worm itself.
class TunnelThroughBoardBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> travelTransform;
  Ref<SceneObject> travelParticlesPrefab;  // the worm on its way to the column and back
  Ref<SceneObject> tunnelParticlesPrefab;  // the worm in the column
  Ref<SceneObject> entryParticlesPrefab;
  Ref<SceneObject> exitParticlesPrefab;
  float travelTimeBetweenPieces = 0.5f;  // seconds for one cell
  float bumpScaleFactor = 1.2f;          // so much a tile swells over it
  float blockedPathPieceTime = 0.2f;     // seconds until tiles fall into its tunnel
  bool canSearchThroughEmptyPieces = false;
  float initAnimDelay = 3;  // seconds from the board's showing to its first dig
  std::vector<SpecificSenderData> seekTargetsData;
  Ref<SceneObject> murKothObj;  // the worm, unless its stage names it

  // ---- Where it is ----
  Ref<SceneObject> toPopWormTransform;  // the hole at which it shows itself
  // In the board's plane: the holes from and to which it digs; afterwards the second is its last cell.
  vec3 currentEntryPiecePosition{0, 0, 0};
  vec3 nextEntryPiecePosition{0, 0, 0};
  DirectionToMoveTile initialDirection = DirectionToMoveTile::None;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

  // The column that it would take now, in the order of digging.
  TunnelPath GetPath() const;
  TunnelPath GetPath(const BentTunnel& tunnel) const {
    return CalculateAndReturnPath(tunnel, canSearchThroughEmptyPieces);
  }

 protected:
  Routine LogicChain() override;
  bool IsHarderForExperts() const override { return true; }

 private:
  void FindHoles();
  void HandleOnShowBoard(float, float);

  Routine TunnelThrough(TunnelPath path);
  Routine TunnelToNextPiece(TunnelPath path, std::size_t index);
  Routine UnblockDropCluster(std::vector<Hold> closedCells);

  // ---- What is seen of it; see WormDigging.cpp ----
  Routine MurKothEntryAnimation();
  Routine MurKothTravelToEntryPieceAnimation(vec3 firstCell);
  Routine MurKothTravelToExitIdleTransformAnimation();
  Routine LaunchDigToAnimation(std::vector<vec3> places, float seconds);
  float DiggingSpeed() const;
  void ActivateGraphicEffect(const Ref<SceneObject>& prefab);
  void DeactivateGraphicEffect();
  void LaunchEntryEffect() const;
  void LaunchExitEffect() const;
  void LaunchEntryExitEffect() const;
  vec3 HalfCellAhead() const;

  int myBoardNumber = 0;
  bool isFirstTime = true;
  Ref<SceneObject> entryIdleTransform;
  Ref<SceneObject> exitIdleTransform;
  Ref<SceneObject> graphicEffect;
};

}  // namespace qv
