/*
 * Links tiles with matching neighbours and keeps their visuals and events in step with those
 * links. A search starts at one tile and spreads recursively through its neighbours, rebuilding
 * the connected state of each tile it reaches. Between searches, moving or swapping a tile only
 * clears its displayed links. Sides are given relative to gravity for finding neighbours and are
 * converted to screen directions for the renderer.
 */
#include "engine/collecting/QVConnectionTile.h"

#include <algorithm>

#include "board/Match3BoardPiece.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/swap/BoardAnimations.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

constexpr int SENSES = static_cast<int>(QVConnectionTile::Sense::Count);

// The first Sense is left, and the first of Match3BoardPiece::Neighbors is at the top. Both continue
// clockwise, so their indices differ by two.
QVConnectionTile::Sense SenseOnScreen(const Match3BoardPiece& from, const Match3BoardPiece& to) {
  // The neighbour at index 6 is on the left: (6 + 2) % 8 = 0, which is Sense::Left. Index 0 gives
  // 2, Sense::Top.
  const auto place =
      std::ranges::find(from.Neighbors(), &to, &Ref<Match3BoardPiece>::Get) - from.Neighbors().begin();
  return static_cast<QVConnectionTile::Sense>((place + 2) % SENSES);
}

Match3BoardPiece* StandardPieceOf(const AbstractTile& tile) {
  return dynamic_cast<Match3BoardPiece*>(tile.BoardPiece());
}

}  // namespace

void QVConnectionTile::Describe(ClassDescription& is) {
  is.Extends<QVNormalTile>();
  is.Named("QVConnectionTile");
}

void QVConnectionTile::InitComponent() {
  QVNormalTile::InitComponent();
  ResetConnections();
  // These events are shared by all tiles, so each handler has to pick out its own tile.
  for (Event<AbstractTile&>* leaving :
       {&OnGlobalBoardPieceWillChange, &OnGlobalBoardPieceChanged, &OnTileMovingChanged})
    leaving->Subscribe(this, [this](AbstractTile& tile) {
      if (&tile == this) ResetConnections();
    });
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(this, [this](AbstractTile& moved, AbstractTile* other) {
    if (&moved == this || other == this) ResetConnections();
  });
  // Raised last, so that listeners receive a tile that is already set up.
  OnCreated(*this);
}

void QVConnectionTile::WhenDestroyed() {
  QVNormalTile::WhenDestroyed();
  OnDestroyed(*this);
}

// Leaves `connected` unchanged; the next search brings it up to date and raises any event that is
// due.
void QVConnectionTile::ResetConnections() const {
  if (IConnectionRenderer* renderer = Renderer()) renderer->ResetConnections();
}

// ---- Groups ----

QVConnectionTile::Group QVConnectionTile::GetNearConnectionTiles(bool allowDiagonals, Group currentList) {
  JoinGroup(allowDiagonals, currentList);
  return currentList;
}

void QVConnectionTile::JoinGroup(bool allowDiagonals, Group& group) {
  // Joining before visiting the neighbours ends the recursion: a neighbour that looks back finds
  // this tile already in the group.
  group.push_back(this);
  const bool lastConnected = std::exchange(connected, false);
  for (int sense = 0; sense < SENSES; ++sense) {
    const Match3BoardPiece* piece = GetNearBoardPiece(static_cast<Sense>(sense), allowDiagonals);
    if (!piece || !IsValid(piece->Tile())) continue;
    // The cast relies on IsValid, so an override must keep rejecting tiles of other classes.
    auto& other = static_cast<QVConnectionTile&>(*piece->Tile());
    if (other.isBeingCollected) continue;
    connected = true;
    // The link is shown even if the other tile is already in the group. In a block of 2 by 2, each
    // tile thus shows both of its links, although it is visited only once.
    if (IConnectionRenderer* renderer = Renderer())
      renderer->EnableConnection(SenseOnScreen(*StandardPieceOf(*this), *piece), other.Renderer(), true);
    if (std::ranges::count(group, Ref<QVConnectionTile>(other)) == 0) other.JoinGroup(allowDiagonals, group);
  }
  // Compares with the state before this search, so repeated searches of an unchanged group raise
  // no events. Tiles reached through this one raise theirs first.
  if (connected != lastConnected) connected ? RaiseOnConnected() : RaiseOnDisconnected();
}

Match3BoardPiece* QVConnectionTile::GetNearBoardPiece(Sense sense, bool allowDiagonals) const {
  const Match3BoardPiece* own = StandardPieceOf(*this);
  const int side = static_cast<int>(sense);
  // The diagonal sides have the odd values of Sense.
  const bool isDiagonal = side % 2 == 1;
  if (!own || own->IsEmpty() || side >= SENSES || (isDiagonal && !allowDiagonals)) return nullptr;
  // Shifts the count so that Sense::Left maps to LinkType::Left and the other sides follow from
  // there, wrapping around after eight.
  return own->GetNeighbor(static_cast<LinkType>((side + static_cast<int>(LinkType::Left)) % SENSES));
}

bool QVConnectionTile::IsValid(const AbstractTile* tile) const {
  return dynamic_cast<const QVConnectionTile*>(tile);
}

void QVConnectionTile::RaiseOnConnected() {
  AudioEventsBroadcaster::SendAudioEvent("Board_Effect_CoinConnect");
  if (IConnectionRenderer* renderer = Renderer()) renderer->DoConnectAnim();
  OnConnected();
}

void QVConnectionTile::RaiseOnDisconnected() {
  if (IConnectionRenderer* renderer = Renderer()) renderer->DoDisconnectAnim();
  OnDisconnected();
}

// ---- Coins ----

void CoinTile::Describe(ClassDescription& is) {
  is.Extends<QVConnectionTile>();
  is.Named("CoinTile");
}

bool CoinTile::IsValid(const AbstractTile* tile) const {
  if (!QVConnectionTile::IsValid(tile)) return false;
  const Match3BoardPiece *own = StandardPieceOf(*this), *other = StandardPieceOf(*tile);
  // This tile needs a standard piece that is not blocked. The other tile is refused only if it has
  // such a piece and that piece is blocked.
  return own && !own->IsBlocked() && !(other && other->IsBlocked());
}

}  // namespace qv
