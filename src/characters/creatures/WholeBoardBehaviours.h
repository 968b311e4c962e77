#pragma once

#include <string>
#include <vector>

#include "characters/creatures/CreatureBehaviour.h"
#include "platform/animate/Curve.h"

namespace qv {

class AbstractBoardPiece;
class ParticleSystem;

// Changes all tiles of one colour to another.
class WaterSplashBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  // Index of this behaviour's entry in the character's list of tiles to collect.
  int destroyTilePairSerializeIndex = 0;
  int colorToChange = 0;
  int changeToColor = 0;
  float afterConversionWaitTime = 0.5f;  // seconds
  Ref<SceneObject> splashPrefab;         // shown on each changed tile
  std::string splashAudioEvent;

  void UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

  std::vector<AbstractTile*> GetAllTilesWithTheSpecifiedColor() const;

 protected:
  Routine LogicChain() override;
  bool IsHarderForExperts() const override { return true; }

 private:
  Routine ChangeColorToSpecifiedTiles(std::vector<AbstractTile*> tiles);
};

// Shakes the board and hits all blockers on it, row by row.
class EarthquakeBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  int quakeStrength = 1;           // number of passes over the board
  float delatyBetweenRows = 0.1f;  // seconds
  Ref<ParticleSystem> myParticle;

  // Called by the animation clip.
  void PlayParticle();

 protected:
  Routine LogicChain() override;
  bool IsHarderForExperts() const override { return true; }

 private:
  Routine HitAllBlockers();
};

// Throws objects at normal tiles. Each object turns into a new tile where it lands. The action ends as soon
// as the last object has been thrown.
class SpawnAndThrowTileBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> fakeTileRenderer;  // template with the sprite of the flying object
  Ref<AbstractTile> tileToSpawn;      // template with the type and colour of the new tile
  float placingSpeed = 0.5f;
  Curve animCurve{{{0, 0}, {1, 1}}};
  int ammountOfTilesToSpawn = 2;
  bool spawnTilesInSteps = false;
  float timeBetweenSteps = 0.3f;  // seconds
  std::string throwAudioEvent;

  // Returns the piece of a random normal tile, or null. Several throws may have the same target.
  AbstractBoardPiece* GetTargetBoardPiece() const;
  void SpawnTileOnBoard(AbstractBoardPiece& targetPiece) const;

 protected:
  Routine LogicChain() override;
  bool IsHarderForExperts() const override { return true; }

 private:
  SceneObject& SpawnFakeTile() const;
  Routine ThrowTile(Ref<SceneObject> fakeTile, Ref<AbstractBoardPiece> targetPiece);
};

}  // namespace qv
