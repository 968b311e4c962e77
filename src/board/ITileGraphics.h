#pragma once

namespace qv {

// The visuals of a tile. Implemented by a component on the tile's object. A tile without this component is
// invisible.
class ITileGraphics {
 public:
  virtual ~ITileGraphics() = default;

  virtual bool AreGraphicsLoaded() const = 0;
  // Creates the visuals for this colour.
  virtual void UpdateGraphics(int color) = 0;
  // Recreates the visuals after the tile has changed colour.
  virtual void ForceUpdateGraphics(int color) { UpdateGraphics(color); }
  // Shows that a power tile's effect has hit the tile.
  virtual void SpawnHitByTriggerRenderer() = 0;
  // Plays the destruction effect, unless ClearDestroyRenderer was called before.
  virtual void SpawnDestroyRenderer() = 0;
  virtual void ClearDestroyRenderer() = 0;
  // Removes the visuals.
  virtual void DestroyTileRenderer() = 0;
  virtual void HideRenderer() = 0;
  // Shows the tile immediately, without its usual appear effect.
  virtual void SkipAppearEffect() {}
};

}  // namespace qv
