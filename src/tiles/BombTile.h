#pragma once

#include "tiles/TriggerTile.h"

namespace qv {

// Destroys the tiles around it, and leaves a time bomb that does so once more.
class BombTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

  // It goes off.
  inline static Event<BombTile&> OnAnyBombTileDestroyed;

  // Whether a time bomb takes its place.
  bool spawnTimeBomb = true;

 protected:
  void TriggerTileAbility() override;
  void BeforeItGoes() override;

 private:
  Routine GoOffOnceAtRest();
  void SpawnTimeBomb();

  Hold stopAtNextBoardPiece;
};

// A bomb that goes off by itself. The board does not come to rest before.
class TimeBombTile : public BombTile {
 public:
  static void Describe(ClassDescription& is);

  float timeToDetonate = 3;  // seconds

  void InitComponent() override;

 private:
  Routine CountDown();
};

}  // namespace qv
