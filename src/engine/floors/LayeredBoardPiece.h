#pragma once

#include "board/Match3BoardPiece.h"

namespace qv {

// A piece with layers on its floor, such as holograms or the sand over a buried symbol. It loses a layer for
// each tile destroyed on it, except for blockers.
class LayeredBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all floors ----
  // Raised for each layer removed by a hit, including the last one.
  inline static Event<AbstractBoardPiece&> OnLayeredBoardPieceHit;
  // Raised once for each piece when its last layer is gone, for whatever reason.
  inline static Event<AbstractBoardPiece&> OnLayeredBoardPieceHasNoLayersLeft;
  // ---- For the visuals of this piece: the current number of layers ----
  Event<int> OnLayersChanged;

  int NumLayers = 1;

  void InitComponent(Match3BoardRenderer& boardRenderer) override;
  // Only the last layer awards the piece's points.
  void LaunchAddScore() override;

  void HitPiece() override;
  bool HasLayers() const override { return true; }
  int GetLayersLeft() const override { return NumLayers; }
  // Removes a layer, regardless of the tile.
  void TileDestroyed(AbstractTile&) { HitPiece(); }
  // Removes all layers with one hit.
  virtual void ForceDestroy();
  // Sets the number of layers without a hit. A cleared floor can be covered again.
  void ManualSetLayers(int newLayers);

 private:
  void HandleOnAnyTileDestroyed(AbstractTile& destroyed);

  bool raisedHasNoLayers = false;
};

// A piece covered by stone and sand, under which a robot may be hidden. Every tile destroyed on it removes a
// layer. Goals do not count it.
class IlluminableBrivoBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<AbstractBoardPiece&> OnLayeredBoardPieceCleared;
  // Raised for the visuals when a layer is removed, with the number of remaining layers.
  Event<int> OnLayerLost;

  int NumLayers = 2;  // 2 for stone, 1 for sand
  bool hasBrivo = false;

  void WhenStarted() override;

  // Removes a layer if the tile was on this piece.
  void TileDestroyed(AbstractTile& destroyed);
};

}  // namespace qv
