#pragma once

#include "board/AbstractBoardController.h"
#include "core/FSM.h"
#include "levelflow/LevelRecords.h"

namespace qv {

class AbstractTile;
class BoardData;
class DropTile;

// A board that is larger than the screen. Only one window of it is seen and played at a time; tiles outside
// cannot be swapped, matched or hit. An object moves from window to window, and the camera follows it.
class MegaBoardLevel : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  std::vector<LevelStep> levelSteps;  // in the order of play
  Ref<SceneObject> movingObject;      // stands on the upper left cell of what is seen
  float movementSpeed = 1;            // units a second

  void WhenCreated() override;
  void InitComponent() override;

  // The columns and rows of the largest window.
  ivec2 WindowSize() const;
  std::vector<DropTile*> DropTiles() const;

  // Takes all tiles outside of these rows and columns out of play, and brings back those inside.
  void DisableTilesInRange(int minRow, int maxRow, int minCol, int maxCol) const;

  void ChangeStateToIdle(const FSM::Parameters& parameters = {}) { fsm->ChangeState(&idleState, parameters); }

 protected:
  // A window is played.
  class IdleState : public FSM::FSMState {
    void Enter(const FSM::Parameters& parameters) override;
  };

  virtual void HandleOnTileMovingChanged(AbstractTile&) {}
  // Calls back as soon as the board is stable. The level is not lost before.
  Routine WaitForStableBoard(std::function<void()> callback);

  Owner listening;
  Ref<FSM> fsm;
  Ref<BoardData> grid;

 private:
  IdleState idleState;
};

}  // namespace qv
