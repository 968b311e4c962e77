#pragma once

#include <vector>

#include "characters/creatures/CreatureBehaviour.h"
#include "characters/creatures/worm/TunnelPaths.h"
#include "platform/base/Hold.h"

namespace qv {

// The worm. It digs from its hole to the column with the most tiles that it hunts, destroys that column cell
// by cell, and comes up at its other hole. The next dig goes the other way. This class only moves the object
// that carries the dust effects; a WormStage on the same object hides and shows the worm itself.
class TunnelThroughBoardBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> travelTransform;
  Ref<SceneObject> travelParticlesPrefab;  // shown on the way to the column and back
  Ref<SceneObject> tunnelParticlesPrefab;  // shown in the column
  Ref<SceneObject> entryParticlesPrefab;
  Ref<SceneObject> exitParticlesPrefab;
  float travelTimeBetweenPieces = 0.5f;  // seconds per cell
  float bumpScaleFactor = 1.2f;          // scale of a tile while the worm passes below it
  float blockedPathPieceTime = 0.2f;     // seconds until tiles fall into its tunnel
  bool canSearchThroughEmptyPieces = false;
  float initAnimDelay = 3;  // seconds from the board's appearance to the first dig
  std::vector<SpecificSenderData> seekTargetsData;
  Ref<SceneObject> murKothObj;  // the worm itself; taken from the WormStage if there is one

  // ---- Position ----
  Ref<SceneObject> toPopWormTransform;  // the hole where the worm comes up
  // Positions on the board's plane: the hole where the worm starts, and the hole where it ends. After the
  // action, the second position is that of the column's last cell.
  vec3 currentEntryPiecePosition{0, 0, 0};
  vec3 nextEntryPiecePosition{0, 0, 0};
  DirectionToMoveTile initialDirection = DirectionToMoveTile::None;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

  // Returns the column that the worm would currently choose, in digging order.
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

  // ---- Visuals (WormDigging.cpp) ----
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
