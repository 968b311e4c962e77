#pragma once

#include "levelflow/WallPressSteps.h"
#include "levelflow/shrinking/DynamicBoardController.h"

namespace qv {

// A board between closing walls. The walls of the scene move one step when the level begins and after every
// move. Each number of remaining moves triggers a step only once, so that the walls don't move while the
// player uses extra moves.
class WallPressBoardController : public DynamicBoardController, public WallPressSteps {
 public:
  static void Describe(ClassDescription& is);
  static void AddToLayouts();

  void InitComponent() override;

  // Returns the number of moves that the player can make before the one that moves the walls.
  int WallActionsDelay() const;

 protected:
  void HandleOnNewMove() override;

 private:
  Routine FirstWallDestruction();
  void LaunchWallAction();
  void ShakeCamera() const;

  std::vector<OneUseAction> moveWallActions;  // one entry for each number of remaining moves, starting at 0
};

}  // namespace qv
