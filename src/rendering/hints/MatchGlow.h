#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
struct PossibleMatch;
enum class TileMoveDirection;

// Lets the tiles that a swap is going to match glow while the two tiles still change places. Only
// with the best graphics, as they were chosen when the level began: it searches all moves at every swap.
class MatchGlow : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void HandleOnUserStartedTilesSwitch(AbstractTile& moved, AbstractTile* other);
  void Announce(const AbstractTile& moved, TileMoveDirection direction);
  Routine CancelIfNeeded(PossibleMatch match);
};

}  // namespace qv
