#pragma once

#include <string>

#include "engine/blockers/IBlockerRenderer.h"
#include "tiles/SpecialTile.h"

namespace qv {

// An obstacle on the board. Each request to destroy it removes one of its layers. When the last layer is
// gone, the blocker disappears. Matches next to it may also hit it, and its layers may grow back. While it
// cannot be destroyed, for example in a cage, hits have no effect.
class BlockerTile : public SpecialTile {
 public:
  static void Describe(ClassDescription& is);

  // Raised after each lost layer, including the last one.
  inline static Event<BlockerTile&> OnWasBlockerHit;
  inline static Event<BlockerTile&> OnHasBlockerRegenerated;

  // Call this when an effect destroys the target on this piece. Hits the adjacent blockers like a match
  // would, unless the target itself is a blocker. `cause` is the name of the effect.
  static void TryToColateralHitBlockers(const AbstractBoardPiece* piece, const AbstractTile* target,
                                        const std::string& cause);

  // ---- Set by the template or the layout ----
  bool hasColateralHits = false;  // hit by matches next to it and by TryToColateralHitBlockers
  bool canRegen = false;
  bool canStopRegen = false;  // raises the layer limit from maxRegenLayers to maxRegenLayers + finishRegenAt
  bool hasAutoRegen = false;  // grows back by itself; otherwise a controller decides when
  int turnsToRegen = 0;       // moves without a hit before a layer grows back
  int finishRegenAt = 0;      // never grows back with this many layers or fewer
  int maxRegenLayers = 1;

  Ref<IBlockerRenderer> blockerRenderer;

  // ---- Layers ----
  int NumLayers() const { return tileLayers; }
  // Sets the layers without raising events or updating the visuals.
  void SetNumLayers(int layers) { tileLayers = layers; }
  // Sets the layers and updates the visuals, but does not count as a hit.
  void ForceChangeLayer(int layers);
  // Whether RegenTile would add a layer.
  bool CanRegrowLayer() const;
  // Adds one layer if CanRegrowLayer allows it.
  void RegenTile();
  // Makes the next move count towards turnsToRegen, even if it would otherwise be skipped.
  void UnSetIsFirstTime() { skipsNextMove = false; }

  void InitComponent() override;
  void InitAfterAttachedToBoard() override;
  void WhenStarted() override;
  // Only shows the hit. The blocker loses a layer when the effect destroys the tile afterwards.
  bool BreakGem(bool isForceBreak) override;

 protected:
  BlockerTile() = default;

  void TileDestroy(DestroyOptions options) override;
  void TileForcedDestroy(DestroyOptions options) override;
  // Makes the engine search for matches again, because a tile that the blocker leaves behind may be part of
  // one.
  static void RequestMatchSearch();

 private:
  void HittingTile();
  void TakeColateralHit();
  void HandleOnNeighborTileMatched(const AbstractTile& neighbour);
  Routine CallRegenTileDelayed();
  bool BaseCheckForRegen();

  int tileLayers = 1;
  int turnsWithoutHits = 0;
  bool wasHit = false;
  // The first move does not count towards turnsToRegen, nor does the move after a reshuffle or after a swap
  // without a match.
  bool skipsNextMove = true;
  bool isListening = false;
};

// A blocker that only has layers: crates, rocks, sand that grows back, moss and fire that spread.
class MetalBlockerTile : public BlockerTile {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
