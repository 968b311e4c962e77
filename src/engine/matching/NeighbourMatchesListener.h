#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/matching/MatchesFinder.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class Match3BoardPiece;

// Reports destroyed tiles and matches on the four pieces around one position. Blockers use it to lose layers,
// cages to lose lives, and characters to count matches. If it is attached to a tile, it moves with the tile.
class NeighbourMatchesListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events; the first argument is always the listener ----
  // Raised when a tile on an adjacent piece is destroyed, with that piece and the tile.
  Event<NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile&> OnNeighborTileDestroy;
  // Raised when an adjacent tile belongs to a match that is about to be destroyed, with the listener's own
  // piece and that tile.
  Event<NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile&> OnNeighborTileMatched;
  // Raised once for each such match, with all of its tiles.
  Event<NeighbourMatchesListener&, const MatchesFinder::Group&> OnNeighborNewMatch;
  // Raised by NeihgbourForceLaunch, which makes the listener react as if a tile next to it had been matched.
  Event<NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile&> OnNeighborTileForcesEventLaunch;

  void WhenCreated() override;
  void WhenEnabled() override;

  // Starts or stops listening for destroyed tiles around the current piece.
  void ListenNeighborMatches(bool listen);
  void NeihgbourForceLaunch(AbstractBoardPiece* sender, AbstractTile& tile);
  // Whether this listener reacts to the effect or character that destroyed the tile.
  bool IsValidByExcludeDestroyEffect(const AbstractTile* tile) const;

  // Returns the piece whose neighbours the listener watches: its own piece or that of its tile. Null while
  // the tile is on no piece.
  Match3BoardPiece* Piece() const;

  // Names of effects and characters. Tiles that they destroy are ignored.
  std::vector<std::string> excludeByDestroyEffect;

 private:
  void OnDestroyMatch(const MatchesFinder::Group& match);
  void OnNeighborDestroy(AbstractBoardPiece& sender, AbstractTile& tile);
  void OnBoardPieceWillChange(AbstractTile& changed);
  void OnBoardPieceChanged(AbstractTile& changed);

  Ref<AbstractTile> tile;
  Ref<Match3BoardPiece> boardPiece;
  std::array<Subscription, 4> neighbours;
  bool isListening = false;
};

}  // namespace qv
