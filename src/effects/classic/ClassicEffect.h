#pragma once

#include "effects/base/DestroyEffect.h"

namespace qv {

// Base class of the older, simpler effects. A trigger volume breaks each tile that it touches, and all broken
// tiles are destroyed together once the volume has stopped. A trail destroys its target on arrival. These
// effects skip tiles that are already broken instead of sharing a list of claimed tiles.
class ClassicEffect : public DestroyEffect {
 public:
  void EachPhysicsStep() override;

 protected:
  ClassicEffect() = default;

  // ---- Trigger volumes ----
  // Scales the volume up over this many rings of cells and keeps it there for standSeconds. Time bombs are
  // broken, but not destroyed.
  Routine Blast(Ref<TilesTriggerListener> volume, int rings, float spreadSeconds, float standSeconds);
  // Makes the volume (the "band") grow in both directions along its local x axis, by `speed` units per second
  // in total.
  void Stretch(TilesTriggerListener& band, float speed);
  void StopBands() { bands.clear(); }
  // Called for each tile that a band touches.
  virtual void OnTileEnteredBand(AbstractTile& tile) { Collect(tile); }

  // Breaks the tile and adds it to tilesToDestroy. A tile that can't currently be broken is only added if
  // evenIfUnbroken is true. Returns false if the tile wasn't added.
  bool Collect(AbstractTile& tile, bool evenIfUnbroken = false);
  virtual void DestroyCollected(AbstractTile& tile);
  void DestroyAffectedTiles();

  // ---- Trails ----
  // Sends a trail to each target and waits until they have arrived.
  Routine SpawnTrailsAndSetInMotion(Ref<SceneObject> model, std::vector<Ref<AbstractTile>> targets,
                                    float seconds);
  // Destroys the target and hits the blockers beside it, as a match would.
  static void DestroyTarget(AbstractTile& target);

  // Destroys the tile that the owner was swapped with.
  void FinishPartner();
  void Abort() override;

  std::vector<Ref<AbstractTile>> tilesToDestroy;  // in the order in which they were reached

 private:
  std::vector<Ref<TilesTriggerListener>> bands;
  float bandSpeed = 0;
};

}  // namespace qv
