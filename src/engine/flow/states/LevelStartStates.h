#pragma once

#include "engine/flow/states/EngineState.h"

namespace qv {

// Loads the level's boards. The level's flow shows them when they are there.
class LoadLevelState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine Load();
};

// The board appears.
class ShowBoardState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// The player is told the goals.
class ShowObjectiveState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// Play on a board begins, and goes right over into playing.
class StartGameState : public EngineState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

}  // namespace qv
