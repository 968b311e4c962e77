#pragma once

#include "engine/flow/states/BoardChangeStates.h"
#include "engine/flow/states/FreeFallState.h"
#include "engine/flow/states/LevelEndStates.h"
#include "engine/flow/states/LevelStartStates.h"
#include "engine/flow/states/PlayStates.h"

namespace qv {

// The states of a level, in chronological order. A level can end in two ways. If it has several boards, the
// cycle is repeated for each of them.
struct LevelStates {
  LoadLevelState loadLevelState;
  ShowBoardState showBoardState;
  ShowObjectiveState showObjectiveState;
  StartGameState startGameState;
  PlayingGameState playingGameState;
  PauseGameState pauseGameState;

  // States after a board has been lost. The player may buy moves and continue.
  LoseConditionReached loseConditionReached;
  LoseGameState loseGameState;

  // States after a board has been won.
  WinGameState winGameState;
  FreeFallState freeFallState;

  // States for moving on to the next board, or for leaving the last one.
  HideBoardState hideBoardState;
  CleanBoardState cleanBoardState;
  LoadNextBoardState loadNextBoardState;
};

}  // namespace qv
