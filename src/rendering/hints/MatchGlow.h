#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
struct PossibleMatch;
enum class TileMoveDirection;

// Makes the tiles that a swap is about to match glow while the two tiles are still swapping. Only active if
// the graphics quality was set to high when the level started, because it searches for all possible moves on
// every swap.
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
