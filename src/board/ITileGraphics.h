#pragma once

namespace qv {

// What a tile asks of whatever draws it. A component on the tile's object fulfils it; without one the tile
// plays unseen.
class ITileGraphics {
 public:
  virtual ~ITileGraphics() = default;

  virtual bool AreGraphicsLoaded() const = 0;
  // Builds the drawing for this colour.
  virtual void UpdateGraphics(int color) = 0;
  // Draws it anew after it has changed its colour.
  virtual void ForceUpdateGraphics(int color) { UpdateGraphics(color); }
  // Shows that a power tile's effect has reached it.
  virtual void SpawnHitByTriggerRenderer() = 0;
  // The burst with which it goes; none after ClearDestroyRenderer.
  virtual void SpawnDestroyRenderer() = 0;
  virtual void ClearDestroyRenderer() = 0;
  // Takes the drawing away.
  virtual void DestroyTileRenderer() = 0;
  virtual void HideRenderer() = 0;
  // The tile is shown at once, however its kind usually appears.
  virtual void SkipAppearEffect() {}
};

}  // namespace qv
