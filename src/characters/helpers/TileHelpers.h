#pragma once

#include <string>

#include "board/AbstractBoardPiece.h"
#include "characters/flights/TravelNodes.h"
#include "characters/helpers/AbstractBaseBehaviourHelper.h"
#include "data/levels/DestroyTilesPair.h"

// Helpers that place tiles on the board and remove them.

namespace qv {

// Replaces the target's tile with a tile of a given type. A cage (MetalGemBlockerTile) encloses the old tile
// instead. The level must list the type under "needs". A type without a colour of its own takes the colour of
// the old tile.
class SpawnTileAtBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<AbstractTile> prefab;
  std::string nameTileToSpawn;  // a template in templates/board, used if `prefab` is null

  void WhenCreated() override;

  AbstractTile* GetTilePrefab();
  void SpawnTileOnBoard(AbstractBoardPiece& targetPiece);
};

class DestroyTileAtBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  bool isNormalDestruction = false;  // destroy the old tile as a match would, instead of just removing it

  void WhenCreated() override;

  void DestroyTileOnBoard(AbstractBoardPiece& targetPiece);
};

// Fires a shot from an object that is flying by. The tile that it hits bursts without scoring points.
class SteppedShotBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> shotPrefab;
  Ref<SceneObject> impactEffectPrefab;
  float shotAnimSpeed = 10;
  Curve shotAnimCurve = LINEAR_FLIGHT;
  std::string aimAudioEvent;   // played when the shot is fired
  std::string shotAudioEvent;  // played when the shot hits
  bool ReplaceInsteadOfDestroy = false;
  DestroyTilesPair replaceTile;

  void WhenCreated() override;

  void SteppedShotLogic(AbstractBoardPiece& piece, vec3 originalPosition) {
    Start(Shoot(piece, originalPosition));
  }

 private:
  Routine Shoot(Ref<AbstractBoardPiece> piece, vec3 origin);
};

// Keeps a character from placing more drop tiles than the level's first goal still needs. The turn that
// places the last of them is the character's last one.
class DroppersSelectorLimiterBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void HandleOnActionStarted();
  void SpawnMissingDropTiles();
};

// Marks the tiles that any character of the level has chosen as targets.
class SpawnTargettingEffectBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> targettingEffectPrefab;

  void WhenCreated() override;

 private:
  void SpawntargettingEffect(SceneObject& tile, const std::vector<Ref<AbstractBoardPiece>>& targets);
};

}  // namespace qv
