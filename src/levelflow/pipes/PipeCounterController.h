#pragma once

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class GenericCounter;
class LoseMoves;

// Counts the special tiles of a level.
class SpecialTileCounterController : public Component {};

// Lies on the counter of the moves. Each pipe that is matched is worth a move, and holds back the walls of a
// wall press for as long; a badge shows for how many moves that still is.
class PipeCounterController : public SpecialTileCounterController {
 public:
  static void Describe(ClassDescription& is);

  // Pipes were matched with so many moves left, which they are about to raise: what was due now is left out.
  inline static Event<int> OnWallsHeldBack;
  // Whether the badge shows: for so long it is what stirs at a move, and the counter below it rests.
  inline static Event<bool> OnBadgeShown;

  Ref<GenericCounter> genericCounter;

  int WallsDelayed() const { return wallsDelayed; }
  // Shows the badge, or hides it for a count of 0. What it says is always WallsDelayed.
  void UpdateCounter(int count);

  void WhenCreated() override;

 private:
  void HandleOnStartGame();
  void HandleOnPipesMatch(int pipes);
  void UpdateOnMove();
  void BounceUpCountText();

  Owner playing;  // from the start of a board to the win
  Ref<LoseMoves> moves;
  Tween bounce;
  vec3 originalLocalScale{1, 1, 1};
  int wallsDelayed = 0;
  int shownCount = 0;
  bool ignoreNextUpdateOnMove = false;
};

}  // namespace qv
