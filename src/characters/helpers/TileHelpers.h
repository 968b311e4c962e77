#pragma once

#include <string>

#include "board/AbstractBoardPiece.h"
#include "characters/flights/TravelNodes.h"
#include "characters/helpers/AbstractBaseBehaviourHelper.h"
#include "data/levels/DestroyTilesPair.h"

// The helpers that put tiles on the board and take them off.

namespace qv {

// Puts a tile of one kind in place of the target's; a crate with room for a gem closes around it. The level
// must name that kind under "needs". A kind without a colour of its own takes that of the tile before it.
class SpawnTileAtBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<AbstractTile> prefab;
  std::string nameTileToSpawn;  // of templates/board, if there is no prefab

  void WhenCreated() override;

  AbstractTile* GetTilePrefab();
  void SpawnTileOnBoard(AbstractBoardPiece& targetPiece);
};

class DestroyTileAtBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  bool isNormalDestruction = false;  // as by a match; otherwise the tile just goes

  void WhenCreated() override;

  void DestroyTileOnBoard(AbstractBoardPiece& targetPiece);
};

// Fires a shot from a passing flyer. The tile that it hits bursts without points.
class SteppedShotBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> shotPrefab;
  Ref<SceneObject> impactEffectPrefab;
  float shotAnimSpeed = 10;
  Curve shotAnimCurve = EVEN_FLIGHT;
  std::string aimAudioEvent;   // when it is fired
  std::string shotAudioEvent;  // when it hits
  bool ReplaceInsteadOfDestroy = false;
  DestroyTilesPair replaceTile;

  void WhenCreated() override;

  void SteppedShotLogic(AbstractBoardPiece& piece, vec3 originalPosition) {
    Start(Shoot(piece, originalPosition));
  }

 private:
  Routine Shoot(Ref<AbstractBoardPiece> piece, vec3 origin);
};

// Lets a character bring no more drop tiles than the level's first goal still wants. The turn that brings the
// last of them is its last.
class DroppersSelectorLimiterBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void HandleOnActionStarted();
  void BringWhatIsMissing();
};

// Marks the tiles that any character of the level has chosen.
class SpawnTargettingEffectBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> targettingEffectPrefab;

  void WhenCreated() override;

 private:
  void SpawntargettingEffect(SceneObject& tile, const std::vector<Ref<AbstractBoardPiece>>& targets);
};

}  // namespace qv
