#pragma once

#include "board/AbstractBoardController.h"
#include "core/FSM.h"
#include "levelflow/LevelRecords.h"

namespace qv {

class AbstractTile;
class BoardData;
class DropTile;

// A board that is larger than the screen. Only one section, called a window, is visible and playable at a
// time. Tiles outside it can't be swapped, matched or hit. The camera follows an object that moves from
// window to window.
class MegaBoardLevel : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  std::vector<LevelStep> levelSteps;  // in the order in which they are played
  Ref<SceneObject> movingObject;      // positioned at the top left cell of the current window
  float movementSpeed = 1;            // units per second

  void WhenCreated() override;
  void InitComponent() override;

  // Returns the largest number of columns and rows of any window.
  ivec2 WindowSize() const;
  std::vector<DropTile*> DropTiles() const;

  // Disables all tiles outside these rows and columns, and enables those inside.
  void DisableTilesInRange(int minRow, int maxRow, int minCol, int maxCol) const;

  void ChangeStateToIdle(const FSM::Parameters& parameters = {}) { fsm->ChangeState(&idleState, parameters); }

 protected:
  // The state in which the player plays the current window.
  class IdleState : public FSM::FSMState {
    void Enter(const FSM::Parameters& parameters) override;
  };

  virtual void HandleOnTileMovingChanged(AbstractTile&) {}
  // Calls the callback as soon as the board is stable. The level can't be lost until then.
  Routine WaitForStableBoard(std::function<void()> callback);

  Owner listening;
  Ref<FSM> fsm;
  Ref<BoardData> grid;

 private:
  IdleState idleState;
};

}  // namespace qv
