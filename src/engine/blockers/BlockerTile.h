#pragma once

#include <string>

#include "engine/blockers/IBlockerRenderer.h"
#include "tiles/SpecialTile.h"

namespace qv {

// Something that stands in the player's way. It has layers: each request to destroy it takes one off, and it
// goes with the last. Matches beside it may hit it too, and its layers may grow back. While it cannot be
// destroyed, as in a cage, nothing hits it.
class BlockerTile : public SpecialTile {
 public:
  static void Describe(ClassDescription& is);

  // After every lost layer, the last one too.
  inline static Event<BlockerTile&> OnWasBlockerHit;
  inline static Event<BlockerTile&> OnHasBlockerRegenerated;

  // An effect destroys the target on this piece: the blockers on its four sides feel that like a match,
  // unless the target is a blocker itself. The cause is the effect's name.
  static void TryToColateralHitBlockers(const AbstractBoardPiece* piece, const AbstractTile* target,
                                        const std::string& cause);

  // ---- What its template or the layout says ----
  bool hasColateralHits = false;  // matches beside it hit it, as do colour bombs, crystals and lasers
  bool canRegen = false;
  bool canStopRegen = false;  // the lowest finishRegenAt layers come on top of maxRegenLayers
  bool hasAutoRegen = false;  // it grows back by itself; otherwise a controller lets it
  int turnsToRegen = 0;       // moves without a hit until then
  int finishRegenAt = 0;      // with this many layers or fewer it never grows back
  int maxRegenLayers = 1;

  Ref<IBlockerRenderer> blockerRenderer;

  // ---- Its layers ----
  int NumLayers() const { return tileLayers; }
  // Tells nobody, not even the drawing.
  void SetNumLayers(int layers) { tileLayers = layers; }
  // The same, and the drawing follows.
  void ForceChangeLayer(int layers);
  // Whether RegenTile would give it a layer.
  bool CanRegrowLayer() const;
  // Gives it one layer back, if its rules allow that.
  void RegenTile();
  // The first move that it sees counts like any other.
  void UnSetIsFirstTime() { skipsNextMove = false; }

  void InitComponent() override;
  void InitAfterAttachedToBoard() override;
  void WhenStarted() override;
  // Effects always take it on; it stays as it is until they hit it.
  bool BreakGem(bool isForceBreak) override;

 protected:
  BlockerTile() = default;

  void TileDestroy(DestroyOptions options) override;
  void TileForcedDestroy(DestroyOptions options) override;
  // What the blocker has left on its piece may match: the engine must look again.
  static void WakeBoard();

 private:
  void HittingTile();
  void TakeColateralHit();
  void HandleOnNeighborTileMatched(const AbstractTile& neighbour);
  Routine CallRegenTileDelayed();
  bool BaseCheckForRegen();

  int tileLayers = 1;
  int turnsWithoutHits = 0;
  bool wasHit = false;
  // Its first move does not count, nor the one after a reshuffle or a swap that came to nothing.
  bool skipsNextMove = true;
  bool isListening = false;
};

// Layers and nothing else: crates, rocks, sand that grows back, moss and fire that spread.
class MetalBlockerTile : public BlockerTile {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
