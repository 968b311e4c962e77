#pragma once

#include <string>
#include <vector>

#include "characters/creatures/CreatureBehaviour.h"
#include "platform/animate/Curve.h"

namespace qv {

class AbstractBoardPiece;
class ParticleSystem;

// Turns all tiles of one colour into another.
class WaterSplashBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  int destroyTilePairSerializeIndex = 0;  // which of the things that its character collects is its own
  int colorToChange = 0;
  int changeToColor = 0;
  float afterConversionWaitTime = 0.5f;  // seconds
  Ref<SceneObject> splashPrefab;         // shown on each of those tiles
  std::string splashAudioEvent;

  void UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

  std::vector<AbstractTile*> GetAllTilesWithTheSpecifiedColor() const;

 protected:
  Routine LogicChain() override;
  bool IsHarderForExperts() const override { return true; }

 private:
  Routine ChangeColorToSpecifiedTiles(std::vector<AbstractTile*> tiles);
};

// Shakes the board, and hits every blocker on it, row by row.
class EarthquakeBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  int quakeStrength = 1;           // how often it runs over the board
  float delatyBetweenRows = 0.1f;  // seconds
  Ref<ParticleSystem> myParticle;

  // For its clips.
  void PlayParticle();

 protected:
  Routine LogicChain() override;
  bool IsHarderForExperts() const override { return true; }

 private:
  Routine HitAllBlockers();
};

// Throws things onto ordinary tiles, and each becomes a new tile where it lands. It is done as soon as the
// last has left its hand.
class SpawnAndThrowTileBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> fakeTileRenderer;  // a template with the sprite of what flies
  Ref<AbstractTile> tileToSpawn;      // a template with the kind and colour of what it becomes
  float placingSpeed = 0.5f;
  Curve animCurve{{{0, 0}, {1, 1}}};
  int ammountOfTilesToSpawn = 2;
  bool spawnTilesInSteps = false;
  float timeBetweenSteps = 0.3f;  // seconds
  std::string throwAudioEvent;

  // The piece of any ordinary tile, or null. Two throws may aim at the same one.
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
