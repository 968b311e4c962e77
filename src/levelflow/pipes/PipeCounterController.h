#pragma once

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class GenericCounter;
class LoseMoves;

// Base class for counters of special tiles.
class SpecialTileCounterController : public Component {};

// Attached to the move counter. Each matched pipe adds a move and delays the walls of a wall press by one
// move. A badge shows the number of moves by which the walls are still delayed.
class PipeCounterController : public SpecialTileCounterController {
 public:
  static void Describe(ClassDescription& is);

  // Raised with the number of remaining moves when pipes are matched, before they add moves. Wall movements
  // due at this number are skipped.
  inline static Event<int> OnWallsHeldBack;
  // Raised whenever the badge is updated. The argument is true if the badge is visible. As long as it is,
  // each move animates the badge instead of the counter below it.
  inline static Event<bool> OnBadgeShown;

  Ref<GenericCounter> genericCounter;

  int WallsDelayed() const { return wallsDelayed; }
  // Shows the badge, or hides it if the count is 0. The displayed number is always WallsDelayed.
  void UpdateCounter(int count);

  void WhenCreated() override;

 private:
  void HandleOnStartGame();
  void HandleOnPipesMatch(int pipes);
  void UpdateOnMove();
  void BounceUpCountText();

  Owner playing;  // subscriptions that last from the start of a board until it is won
  Ref<LoseMoves> moves;
  Tween bounce;
  vec3 originalLocalScale{1, 1, 1};
  int wallsDelayed = 0;
  int shownCount = 0;
  bool ignoreNextUpdateOnMove = false;
};

}  // namespace qv
