/*
 * Counts down the layers of two kinds of floor. Both subscribe to
 * Match3TurnDirector::OnAnyTileDestroyed, drop tiles that lie on other pieces, and pass their hit
 * to LockDestroyTurn as a callback. In LayeredBoardPiece, hits and forced clearing end in
 * ManualSetLayers, which raises the layer events; IlluminableBrivoBoardPiece does all of this in
 * TileDestroyed.
 */
#include "engine/floors/LayeredBoardPiece.h"

#include <algorithm>

#include "board/BoardLookUps.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void LayeredBoardPiece::Describe(ClassDescription& is) {
  is.Extends<Match3BoardPiece>();
  is.Named("LayeredBoardPiece");
  is.Field("NumLayers", &LayeredBoardPiece::NumLayers);
}

void LayeredBoardPiece::InitComponent(Match3BoardRenderer& renderer) {
  if (NumLayers < 1) {
    LogError("{}: a floor needs at least one layer", PlaceInLevel(Object()));
    NumLayers = 1;
  }
  Match3BoardPiece::InitComponent(renderer);
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, &LayeredBoardPiece::HandleOnAnyTileDestroyed);
}

void LayeredBoardPiece::LaunchAddScore() {
  if (NumLayers == 1) Match3BoardPiece::LaunchAddScore();
}

void LayeredBoardPiece::HandleOnAnyTileDestroyed(AbstractTile& destroyed) {
  // HitPiece checks the count again, because another hit may have taken the last layer before the
  // callback runs.
  if (NumLayers < 1 || destroyed.BoardPiece() != this || dynamic_cast<BlockerTile*>(&destroyed)) return;
  Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this, [this] { HitPiece(); });
}

void LayeredBoardPiece::HitPiece() {
  if (NumLayers < 1) return;
  ManualSetLayers(NumLayers - 1);
  OnLayeredBoardPieceHit(*this);
}

void LayeredBoardPiece::ForceDestroy() {
  // Leaves at most one layer for the hit: 3 becomes 1, then 0, and listeners of OnLayersChanged
  // see only the 0. A cleared floor stays at 0 and raises nothing.
  NumLayers = std::min(NumLayers, 1);
  HitPiece();
}

void LayeredBoardPiece::ManualSetLayers(int newLayers) {
  newLayers = std::max(newLayers, 0);
  if (std::exchange(NumLayers, newLayers) != newLayers) OnLayersChanged(NumLayers);
  // The flag is never reset, so a floor that is covered and cleared again does not repeat this
  // event.
  if (NumLayers == 0 && !std::exchange(raisedHasNoLayers, true)) OnLayeredBoardPieceHasNoLayersLeft(*this);
}

// ---- Stone over sand ----

void IlluminableBrivoBoardPiece::Describe(ClassDescription& is) {
  is.Extends<Match3BoardPiece>();
  is.Named("IlluminableBrivoBoardPiece");
  is.Field("NumLayers", &IlluminableBrivoBoardPiece::NumLayers);
  is.Field("hasBrivo", &IlluminableBrivoBoardPiece::hasBrivo);
}

void IlluminableBrivoBoardPiece::WhenStarted() {
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, [this](AbstractTile& destroyed) {
    if (destroyed.BoardPiece() != this) return;
    Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(
        this, [this, gone = Ref<AbstractTile>(destroyed)] {
          // The Ref shows whether the tile still exists when the callback runs.
          if (gone) TileDestroyed(*gone);
        });
  });
}

void IlluminableBrivoBoardPiece::TileDestroyed(AbstractTile& destroyed) {
  if (NumLayers < 1 || destroyed.BoardPiece() != this) return;
  OnLayerLost(--NumLayers);
  if (NumLayers == 0) OnLayeredBoardPieceCleared(*this);
}

}  // namespace qv
