#include "engine/matching/BreaksBesideMatches.h"

#include "board/AbstractTile.h"
#include "engine/matching/NeighbourMatchesListener.h"
#include "platform/describe/Describe.h"

namespace qv {

void BreaksBesideMatches::Describe(ClassDescription& is) { is.Named("BreaksBesideMatches"); }

void BreaksBesideMatches::WhenCreated() {
  Object().Find<NeighbourMatchesListener>()->OnNeighborNewMatch.Subscribe(
      this, [this](NeighbourMatchesListener&, const MatchesFinder::Group&) {
        Object().Find<AbstractTile>()->Destroy();
      });
}

}  // namespace qv
