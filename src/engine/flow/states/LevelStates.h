#pragma once

#include "engine/flow/states/BoardChangeStates.h"
#include "engine/flow/states/FreeFallState.h"
#include "engine/flow/states/LevelEndStates.h"
#include "engine/flow/states/LevelStartStates.h"
#include "engine/flow/states/PlayStates.h"

namespace qv {

// The road of a level. It runs from top to bottom, by way of one of the two endings; a level of several
// boards goes round once for each of them.
struct LevelStates {
  LoadLevelState loadLevelState;
  ShowBoardState showBoardState;
  ShowObjectiveState showObjectiveState;
  StartGameState startGameState;
  PlayingGameState playingGameState;
  PauseGameState pauseGameState;

  // Lost: the player may buy moves and play on.
  LoseConditionReached loseConditionReached;
  LoseGameState loseGameState;

  // Won.
  WinGameState winGameState;
  FreeFallState freeFallState;

  // On to the next board, or away from the last one.
  HideBoardState hideBoardState;
  CleanBoardState cleanBoardState;
  LoadNextBoardState loadNextBoardState;
};

}  // namespace qv
