#pragma once

#include "effects/base/DestroyEffect.h"

namespace qv {

// The older, plainer family of effects. A volume breaks each tile as it touches it, and all of them go
// together when it has stopped; a light flies to a target, which goes when it lands. They keep no list
// between them: a broken tile is simply taken by no other.
class ClassicEffect : public DestroyEffect {
 public:
  void EachPhysicsStep() override;

 protected:
  ClassicEffect() = default;

  // ---- Volumes ----
  // Swells over so many rings of cells and stands for a moment. It breaks time bombs, but leaves them.
  Routine Blast(Ref<TilesTriggerListener> volume, int rings, float spreadSeconds, float standSeconds);
  // From now on it gets longer both ways along its own x, by so many units a second.
  void Stretch(TilesTriggerListener& band, float speed);
  void StopBands() { bands.clear(); }
  // What a band does with a tile.
  virtual void OnTileEnteredBand(AbstractTile& tile) { Collect(tile); }

  // Breaks the tile, and takes it on if it breaks now or that does not matter. False if it was not taken on.
  bool Collect(AbstractTile& tile, bool evenIfUnbroken = false);
  virtual void DestroyCollected(AbstractTile& tile);
  void DestroyAffectedTiles();

  // ---- Lights ----
  // Sends one to each tile and waits until they have landed.
  Routine SpawnTrailsAndSetInMotion(Ref<SceneObject> model, std::vector<Ref<AbstractTile>> targets,
                                    float seconds);
  // The blockers beside it feel that like a match.
  static void DestroyTarget(AbstractTile& target);

  // Lets the tile go that its owner has taken in.
  void FinishPartner();
  void BreakOff() override;

  std::vector<Ref<AbstractTile>> tilesToDestroy;  // in the order in which they were reached

 private:
  std::vector<Ref<TilesTriggerListener>> bands;
  float bandSpeed = 0;
};

}  // namespace qv
