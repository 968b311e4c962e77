/*
 * Lets tiles through a column of tunnel pieces as long as there is room below. Once the board is
 * shown, each piece runs DiscoverTunnel, but only the highest one collects the group, finds the
 * exit and listens for falling tiles. From then on this leader runs OpenOrClose in every frame and
 * after each entry: it forgets the tiles that have left, counts the free cells and sets the gates
 * of the whole group. Claims on cells shared by tunnels are kept in one static list, which
 * UpdateConflicts must fill before SolveConflicts can settle them.
 */
#include "engine/pieces/EmptyTunnelBoardPiece.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "engine/gravity/TileGravityController.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void EmptyTunnelBoardPiece::Describe(ClassDescription& is) {
  is.Extends<Match3BoardPiece>();
  is.Named("EmptyTunnelBoardPiece");
  is.Field("spawnMask", &EmptyTunnelBoardPiece::spawnMask);
  is.Field("maskTemplate", &EmptyTunnelBoardPiece::maskTemplate);
  is.Field("maskOffset", &EmptyTunnelBoardPiece::maskOffset);
  is.Field("enterAudioEvent", &EmptyTunnelBoardPiece::enterAudioEvent);
}

// ---- Setup ----

void EmptyTunnelBoardPiece::WhenCreated() {
  // Closed from the start, so that no tile enters before the leader has counted the room below.
  SetOpen(*this, false);
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { DiscoverTunnel(); });
}

void EmptyTunnelBoardPiece::InitComponent(Match3BoardRenderer& renderer) {
  Match3BoardPiece::InitComponent(renderer);
  if (!spawnMask || !maskTemplate) return;
  maskTransform = GetWorld().Instantiate(*maskTemplate, &Object());
  maskTransform->name = Format("SpawnMask_{0}", Object().name);
  // The offset is in cells and is scaled by the vertical distance on all axes: with a distance of
  // 2, an offset of -1 becomes -2.
  maskTransform->Place().SetLocalPosition(maskOffset * renderer.verticalTileDistance);
}

// Unlike a closed hole, a closed tunnel still links the pieces above and below it.
void EmptyTunnelBoardPiece::UpdateLinks() {
  // The base class goes first, so that the links set here have the last word. Each link is set
  // from both ends, because the neighbour keeps its own.
  Match3BoardPiece::UpdateLinks();
  if (Match3BoardPiece* above = GetNeighbor(LinkType::Top)) {
    SetLink(LinkType::Top, above);
    above->SetLink(LinkType::Bottom, this);
  }
  if (Match3BoardPiece* below = GetNeighbor(LinkType::Bottom)) {
    SetLink(LinkType::Bottom, below);
    below->SetLink(LinkType::Top, this);
  }
}

// Called whenever a board of the level is shown. Does nothing until the piece's own board is shown, because
// the piece is not in a grid before that.
void EmptyTunnelBoardPiece::DiscoverTunnel() {
  // The flag is set only once there is board data, so calls that come too early do not use up the
  // single discovery.
  if (!GetBoardData() || std::exchange(isDiscovered, true)) return;
  // Must come before the test for the leader, because in a longer tunnel the piece above the exit
  // is not the leader.
  LinkToTheSidesOfTheExit();
  if (dynamic_cast<EmptyTunnelBoardPiece*>(TopLink())) return;

  Match3BoardPiece* piece = this;
  // Tunnel pieces A, B and C above an ordinary cell D give the group A, B, C and the exit D.
  while (auto* tunnel = dynamic_cast<EmptyTunnelBoardPiece*>(piece)) {
    // Stop if two pieces have opposite gravity, because their links form a loop.
    if (std::ranges::count(tunnelGroup, Ref<EmptyTunnelBoardPiece>(tunnel)) > 0) break;
    tunnelGroup.push_back(tunnel);
    piece = tunnel->BottomLink();
  }
  // Also reached when the loop above was cut short. Without a tailPiece, EachFrame never opens the
  // tunnel.
  if (!piece || piece->isTunnelPiece) return LogError("{}: the tunnel has no exit", PlaceInLevel(Object()));
  tailPiece = piece;
  TileGravityController::OnTileStartedLeavingBoardPiece.Subscribe(
      this, &EmptyTunnelBoardPiece::HandleOnTileStartedLeavingBoardPiece);
}

void EmptyTunnelBoardPiece::LinkToTheSidesOfTheExit() {
  const Match3BoardPiece* exit = BottomLink();
  if (!exit || exit->isTunnelPiece) return;
  // The cells beside the exit lie diagonally below this piece, so a tile can also leave the tunnel
  // sideways.
  SetLink(LinkType::BottomLeft, exit->GetNeighbor(LinkType::Left));
  SetLink(LinkType::BottomRight, exit->GetNeighbor(LinkType::Right));
}

// ---- Opening and closing ----

void EmptyTunnelBoardPiece::EachFrame() {
  if (tailPiece) OpenOrClose();
}

void EmptyTunnelBoardPiece::HandleOnTileStartedLeavingBoardPiece(AbstractBoardPiece&, AbstractTile& falling) {
  // The event reports tiles leaving any piece. Only those heading for the leader are entering this
  // tunnel.
  if (falling.gravity->GetDestinationPiece() != this) return;
  using enum TileAbility;
  tilesInTunnel.push_back(
      {falling, TileLock(falling, {BE_TARGETED, BE_MATCHED, BE_MOVED, BE_SHUFFLED}, this)});
  AudioEventsBroadcaster::SendAudioEvent(enterAudioEvent);
  // Open or close the tunnel now, because the next tile may follow within this frame.
  OpenOrClose();
}

bool EmptyTunnelBoardPiece::IsInside(const Passenger& passenger) const {
  const AbstractTile* inside = passenger.tile.Get();
  if (!inside || inside->IsGone()) return false;
  // A reservation counts too, so a tile on its way between two pieces is still inside. This also
  // keeps a tile that has just been added, as OpenOrClose runs at once and would otherwise drop
  // it.
  return std::ranges::any_of(tunnelGroup, [inside](const Ref<EmptyTunnelBoardPiece>& piece) {
    return piece && (piece->Tile() == inside || piece->ReservedByTile() == inside);
  });
}

// Stops at the first obstacle, because tiles cannot reach the cells beyond it.
void EmptyTunnelBoardPiece::FindFreePieces() {
  Match3BoardPiece* piece = tailPiece.Get();
  // The limit of numRows ends the walk even if the links form a loop.
  for (int steps = GetBoardData()->numRows; piece && steps > 0; --steps, piece = piece->BottomLink()) {
    if (piece->isTunnelPiece || piece->IsBlocked() || !piece->AllowTileFalling() ||
        piece->BoardPosition().col != BoardPosition().col)
      break;
    // A cell whose tile is already matched counts as free. Occupied cells and holes are passed
    // over without ending the walk, so no tile, a matched tile, a resting tile and no tile give 3
    // free cells.
    if (!piece->IsEmpty() && (!piece->Tile() || piece->Tile()->IsMatched())) piecesToFallTo.push_back(piece);
  }
}

void EmptyTunnelBoardPiece::OpenOrClose() {
  std::erase_if(tilesInTunnel, [this](const Passenger& passenger) { return !IsInside(passenger); });
  const bool isInUse = !tilesInTunnel.empty();
  const AbstractTile* atExit = tailPiece->Tile();
  piecesToFallTo.clear();
  // If nobody is inside and a tile rests at the exit, the list stays empty, which closes the
  // tunnel.
  if (isInUse || !atExit || atExit->IsMoving()) FindFreePieces();
  // Starts again from the full count, so reductions made by SolveConflicts last only until the
  // next check.
  maxTilesToAllowEntry = GetAmmountOfSlotsForTunnel();
  const bool hasRoom = maxTilesToAllowEntry > static_cast<int>(tilesInTunnel.size());
  // With 3 free cells and 2 tiles inside, everything is open. A third tile closes the leader, but
  // the pieces below it stay open, or the tiles inside could not get out.
  for (const Ref<EmptyTunnelBoardPiece>& piece : tunnelGroup)
    if (piece) SetOpen(*piece, hasRoom || (isInUse && piece.Get() != this));
}

void EmptyTunnelBoardPiece::CloseBackGate() {
  // Leaves the passengers and the counts alone, so the next OpenOrClose decides afresh.
  for (const Ref<EmptyTunnelBoardPiece>& piece : tunnelGroup)
    if (piece) SetOpen(*piece, false);
}

void EmptyTunnelBoardPiece::SetOpen(Match3BoardPiece& piece, bool on) {
  piece.SetAllowTileFalling(on);
  piece.SetIsBlocked(!on);
}

// ---- Cells shared by tunnels ----

void EmptyTunnelBoardPiece::UpdateConflicts() {
  std::erase_if(conflicts, [](const Conflict& conflict) { return !conflict.piece; });
  // Uses the cells found by the last OpenOrClose. Calling this twice does not add the same owner
  // twice.
  for (const Ref<Match3BoardPiece>& piece : piecesToFallTo) {
    const auto known = std::ranges::find(conflicts, piece, &Conflict::piece);
    if (known == conflicts.end())
      conflicts.push_back({piece, {this}});
    else if (std::ranges::count(known->myOwners, Ref<EmptyTunnelBoardPiece>(this)) == 0)
      known->myOwners.push_back(this);
  }
}

void EmptyTunnelBoardPiece::FinishConflicts() {
  // Gives up only claims on cells that are still in piecesToFallTo, so call this before
  // OpenOrClose rebuilds that list.
  for (Conflict& conflict : conflicts)
    if (std::ranges::count(piecesToFallTo, conflict.piece) > 0)
      std::erase(conflict.myOwners, Ref<EmptyTunnelBoardPiece>(this));
  std::erase_if(conflicts, [](const Conflict& conflict) { return conflict.myOwners.empty(); });
}

void EmptyTunnelBoardPiece::SolveConflicts() {
  for (Conflict& conflict : conflicts) {
    std::erase_if(conflict.myOwners, [](const Ref<EmptyTunnelBoardPiece>& owner) { return !owner; });
    if (conflict.myOwners.size() < 2) continue;
    // Earlier reductions count for later cells, which spreads the loss. If two tunnels with 2 each
    // share two cells, the first gives up one cell, then the second gives up the other, leaving 1
    // and 1. Only one owner gives way for each cell in a call.
    const auto richest = std::ranges::max_element(
        conflict.myOwners, {},
        [](const Ref<EmptyTunnelBoardPiece>& owner) { return owner->maxTilesToAllowEntry; });
    // Must come before the erase, which invalidates the iterator.
    --(*richest)->maxTilesToAllowEntry;
    conflict.myOwners.erase(richest);
  }
}

}  // namespace qv
