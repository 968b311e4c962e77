#pragma once

#include "tiles/TriggerTile.h"

namespace qv {

// Destroys the tiles around it and leaves a time bomb behind, which explodes a second time.
class BombTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a bomb goes off.
  inline static Event<BombTile&> OnAnyBombTileDestroyed;

  // Whether the bomb leaves a time bomb in its place.
  bool spawnTimeBomb = true;

 protected:
  void TriggerTileAbility() override;
  void BeforeRemoval() override;

 private:
  Routine GoOffOnceAtRest();
  void SpawnTimeBomb();

  Hold stopAtNextBoardPiece;
};

// A bomb that goes off by itself after a delay. The board doesn't count as settled until then.
class TimeBombTile : public BombTile {
 public:
  static void Describe(ClassDescription& is);

  float timeToDetonate = 3;  // seconds

  void InitComponent() override;

 private:
  Routine CountDown();
};

}  // namespace qv
