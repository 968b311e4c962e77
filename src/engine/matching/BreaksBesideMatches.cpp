/*
 * Destroys the tile on its own object when the NeighbourMatchesListener there reports a new match
 * or a forced event. The listener must already be on the object when WhenCreated runs.
 */
#include "engine/matching/BreaksBesideMatches.h"

#include "board/AbstractTile.h"
#include "engine/matching/NeighbourMatchesListener.h"
#include "platform/describe/Describe.h"

namespace qv {

void BreaksBesideMatches::Describe(ClassDescription& is) { is.Named("BreaksBesideMatches"); }

void BreaksBesideMatches::WhenCreated() {
  auto& neighbours = *Object().Find<NeighbourMatchesListener>();
  neighbours.OnNeighborNewMatch.Subscribe(
      this, [this](NeighbourMatchesListener&, const MatchesFinder::Group&) { Break(); });
  neighbours.OnNeighborTileForcesEventLaunch.Subscribe(
      this, [this](NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile&) { Break(); });
}

void BreaksBesideMatches::Break(const std::string& cause) {
  auto& tile = *Object().Find<AbstractTile>();
  // Several events can reach the same tile. Once it is being destroyed, later ones must not
  // overwrite the recorded cause.
  if (tile.IsDestroying()) return;
  tile.destroyedBy = cause;
  tile.Destroy();
}

}  // namespace qv
