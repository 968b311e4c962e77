#pragma once

#include "levelflow/WallPressSteps.h"
#include "levelflow/shrinking/DynamicBoardController.h"

namespace qv {

// A board in a room that closes. The walls of the scene take a step when the level begins and after every
// move, but for each count of moves only once: moves that are won back are moves in peace.
class WallPressBoardController : public DynamicBoardController, public WallPressSteps {
 public:
  static void Describe(ClassDescription& is);
  static void AddToLayouts();

  void InitComponent() override;

  // The moves that can be made before the one that brings the walls nearer.
  int WallActionsDelay() const;

 protected:
  void HandleOnNewMove() override;

 private:
  Routine FirstWallDestruction();
  void LaunchWallAction();
  void ShakeCamera() const;

  std::vector<OneUseAction> moveWallActions;  // by their counts, from 0
};

}  // namespace qv
