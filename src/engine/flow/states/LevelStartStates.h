#pragma once

#include "engine/flow/states/EngineState.h"

namespace qv {

// Loads the level's boards. The level's flow shows them once they have loaded.
class LoadLevelState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine Load();
};

// Makes the board appear.
class ShowBoardState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// Shows the goals to the player.
class ShowObjectiveState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// Starts play on a board, then changes to PlayingGameState immediately.
class StartGameState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

}  // namespace qv
