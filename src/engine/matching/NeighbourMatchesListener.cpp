/*
 * Translates what happens on the four adjacent pieces into the listener's own events. Destroyed
 * tiles arrive through subscriptions to those pieces, while matches and colour bomb hits arrive
 * through events for the whole board and are narrowed down here. A listener on a tile drops its
 * subscriptions before the tile changes piece and takes new ones afterwards. The exclusion list is
 * checked before any event is raised.
 */
#include "engine/matching/NeighbourMatchesListener.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "tiles/ColorBombTile.h"

namespace qv {

namespace {

// Indices into Match3BoardPiece::Neighbors of the pieces above, right, below and left.
constexpr std::array<std::size_t, 4> WATCHED{0, 2, 4, 6};

}  // namespace

void NeighbourMatchesListener::Describe(ClassDescription& is) {
  is.Named("NeighbourMatchesListener");
  is.Field("excludeByDestroyEffect", &NeighbourMatchesListener::excludeByDestroyEffect);
}

void NeighbourMatchesListener::WhenCreated() {
  tile = Object().Find<AbstractTile>();
  // Subscribes again each time the board determines its links, because the neighbours can differ
  // from then on.
  Match3BoardRenderer::OnDetermineBoardLinksAndNeighbors.Subscribe(this,
                                                                   [this] { ListenNeighborMatches(true); });
  Match3Logic::OnDestroyMatch.Subscribe(this, &NeighbourMatchesListener::OnDestroyMatch);
  if (!tile) {
    // Without a tile, the listener belongs to a piece. It can start immediately, and needs none of
    // the subscriptions below that follow a tile.
    boardPiece = Object().Find<Match3BoardPiece>();
    ListenNeighborMatches(true);
    return;
  }
  tile->neighboursListener = this;
  AbstractTile::OnBoardPieceWillChange.Subscribe(this, &NeighbourMatchesListener::OnBoardPieceWillChange);
  AbstractTile::OnBoardPieceChanged.Subscribe(this, &NeighbourMatchesListener::OnBoardPieceChanged);
  // This event is raised for any tile that a bomb hits, so the handler picks out its own tile.
  ColorBombTile::OnHitsNeighbour.Subscribe(this, [this](AbstractTile& hit, ColorBombTile& bomb) {
    if (&hit == tile.Get()) NeihgbourForceLaunch(bomb.BoardPiece(), bomb);
  });
}

// On a tile, WhenCreated doesn't start listening itself, so this does it if the tile already has a
// piece.
void NeighbourMatchesListener::WhenEnabled() {
  if (!isListening) ListenNeighborMatches(true);
}

Match3BoardPiece* NeighbourMatchesListener::Piece() const {
  return tile ? dynamic_cast<Match3BoardPiece*>(tile->BoardPiece()) : boardPiece.Get();
}

void NeighbourMatchesListener::ListenNeighborMatches(bool listen) {
  // Old subscriptions end first in every case, so repeated calls neither double them nor keep
  // those of a former neighbour.
  for (Subscription& neighbour : neighbours) neighbour.End();
  const Match3BoardPiece* piece = Piece();
  isListening = listen && piece;
  if (!isListening) return;
  for (std::size_t i = 0; i < WATCHED.size(); ++i)
    if (const Ref<Match3BoardPiece>& neighbour = piece->Neighbors()[WATCHED[i]])
      neighbours[i] =
          neighbour->OnTileDestroyed.Subscribe(this, &NeighbourMatchesListener::OnNeighborDestroy);
}

// Reads the neighbours directly, without the subscriptions of ListenNeighborMatches. A match that
// touches two sides raises OnNeighborTileMatched twice but OnNeighborNewMatch once.
void NeighbourMatchesListener::OnDestroyMatch(const MatchesFinder::Group& match) {
  Match3BoardPiece* piece = Piece();
  if (!piece) return;
  bool isTouched = false;
  for (std::size_t side : WATCHED) {
    const Ref<Match3BoardPiece>& neighbour = piece->Neighbors()[side];
    AbstractTile* matched = neighbour ? neighbour->Tile() : nullptr;
    if (!matched || std::find(match.begin(), match.end(), Ref<AbstractTile>(matched)) == match.end())
      continue;
    // Set before the filter, so a match still counts as touching if the adjacent tile itself is
    // excluded.
    isTouched = true;
    if (IsValidByExcludeDestroyEffect(matched)) OnNeighborTileMatched(*this, piece, *matched);
  }
  // Groups of one or two tiles don't count as a new match. The filter is applied to the listener's
  // own tile here, and it passes if there is none.
  if (isTouched && match.size() > 2 && IsValidByExcludeDestroyEffect(tile.Get()))
    OnNeighborNewMatch(*this, match);
}

void NeighbourMatchesListener::OnNeighborDestroy(AbstractBoardPiece& sender, AbstractTile& destroyed) {
  if (IsValidByExcludeDestroyEffect(&destroyed))
    OnNeighborTileDestroy(*this, dynamic_cast<Match3BoardPiece*>(&sender), destroyed);
}

void NeighbourMatchesListener::NeihgbourForceLaunch(AbstractBoardPiece* sender, AbstractTile& forcing) {
  if (IsValidByExcludeDestroyEffect(&forcing))
    OnNeighborTileForcesEventLaunch(*this, dynamic_cast<Match3BoardPiece*>(sender), forcing);
}

void NeighbourMatchesListener::OnBoardPieceWillChange(AbstractTile& changed) {
  if (&changed == tile.Get()) ListenNeighborMatches(false);
}

void NeighbourMatchesListener::OnBoardPieceChanged(AbstractTile& changed) {
  if (&changed == tile.Get()) ListenNeighborMatches(true);
}

// A null tile passes, and so does one without a recorded cause. An empty list excludes nothing.
bool NeighbourMatchesListener::IsValidByExcludeDestroyEffect(const AbstractTile* destroyed) const {
  return !destroyed || destroyed->destroyedBy.empty() ||
         std::find(excludeByDestroyEffect.begin(), excludeByDestroyEffect.end(), destroyed->destroyedBy) ==
             excludeByDestroyEffect.end();
}

}  // namespace qv
