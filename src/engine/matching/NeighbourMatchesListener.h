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

// Tells what happens on the four pieces around one place of the board: blockers lose a layer by it, cages
// open, characters count. On a tile it goes along with the tile; on a piece it stays there.
class NeighbourMatchesListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events; each names the listener first ----
  // A tile on a piece around was destroyed: that piece and the tile.
  Event<NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile&> OnNeighborTileDestroy;
  // A tile around belongs to a match that is about to go: the listener's own piece and that tile.
  Event<NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile&> OnNeighborTileMatched;
  // The same match as a whole, once.
  Event<NeighbourMatchesListener&, const MatchesFinder::Group&> OnNeighborNewMatch;
  // Somebody wants the listener's place to react as if something had happened around it.
  Event<NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile&> OnNeighborTileForcesEventLaunch;

  void WhenCreated() override;
  void WhenEnabled() override;

  // Begins or ends to hear of tiles that are destroyed around its present place.
  void ListenNeighborMatches(bool listen);
  void NeihgbourForceLaunch(AbstractBoardPiece* sender, AbstractTile& tile);
  // Whoever destroyed this tile is heard here.
  bool IsValidByExcludeDestroyEffect(const AbstractTile* tile) const;

  // Where it listens: its own piece or that of its tile; null while the tile stands on none.
  Match3BoardPiece* Piece() const;

  // Who destroys a tile without being heard here: names of effects and characters.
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
