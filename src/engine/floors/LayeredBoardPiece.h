#pragma once

#include "board/Match3BoardPiece.h"

namespace qv {

// A cell with layers on its floor: holograms to be cleared, or the sand over a buried symbol. It loses one
// for each tile that is destroyed on it, blockers aside.
class LayeredBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all floors ----
  // A layer was hit away, also the last one.
  inline static Event<AbstractBoardPiece&> OnLayeredBoardPieceHit;
  // The floor is bare, however that came about; told once for each piece.
  inline static Event<AbstractBoardPiece&> OnLayeredBoardPieceHasNoLayersLeft;
  // ---- Of this one, for its drawing: so many layers lie on it now ----
  Event<int> OnLayersChanged;

  int NumLayers = 1;

  void InitComponent(Match3BoardRenderer& boardRenderer) override;
  // Only the last layer gives the piece's points.
  void LaunchAddScore() override;

  void HitPiece() override;
  bool HasLayers() const override { return true; }
  int GetLayersLeft() const override { return NumLayers; }
  // Takes a layer, whatever the tile.
  void TileDestroyed(AbstractTile&) { HitPiece(); }
  // One hit that takes all layers.
  virtual void ForceDestroy();
  // Sets the layers without a hit; a bare floor may be covered again.
  void ManualSetLayers(int newLayers);

 private:
  void HandleOnAnyTileDestroyed(AbstractTile& destroyed);

  bool raisedHasNoLayers = false;
};

// A cell with stone over sand, in which a robot may lie. Every tile destroyed on it takes a layer; no goal
// counts it.
class IlluminableBrivoBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<AbstractBoardPiece&> OnLayeredBoardPieceCleared;
  // For its drawing: a layer has gone, and so many are left.
  Event<int> OnLayerLost;

  int NumLayers = 2;  // 2 is stone, 1 sand
  bool hasBrivo = false;

  void WhenStarted() override;

  // Takes a layer if the tile stood here.
  void TileDestroyed(AbstractTile& destroyed);
};

}  // namespace qv
