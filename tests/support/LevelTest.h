/*
 * Prepares tests of real levels: it registers the game, selects a level, gives typed access to its
 * first goal and checks for leftovers. Choose comes before the level is loaded, FirstGoal needs an
 * open level, and ExpectNothingLeft belongs after closing. That last check covers static state,
 * which outlives a level and could otherwise disturb the next test.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/LevelHolds.h"
#include "data/BlackBoard.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/loading/LevelLayouts.h"
#include "levelflow/loading/PlayLevel.h"
#include "levelflow/score/ScoreSystem.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {

// Test fixture for the game's own levels.
class LevelTest : public TestWorld {
 protected:
  LevelTest() { RegisterGame(); }

  // Selects a level, as the player does on the map. Levels are numbered from 1.
  void Choose(const std::string& chapter, int number,
              BlackBoard::DifficultEnum difficulty = BlackBoard::Normal) {
    ChooseLevel(chapter, number);
    // Set after ChooseLevel, so the value given here is the one that stands.
    BlackBoard::Instance()->difficulty = difficulty;
  }

  // Returns the current board's first goal.
  template <class Goal>
  static Goal& FirstGoal() {
    // The cast to a reference throws std::bad_cast if the goal has another type, so there is no
    // null to check for.
    return dynamic_cast<Goal&>(*Match3Manager::Instance()->WinConditions()->GetWinConditions().at(0));
  }

  // Checks that a closed level has left no locks, tiles or event listeners behind.
  void ExpectNothingLeft() {
    EXPECT_EQ(LevelHolds::Describe(), "");
    EXPECT_TRUE(AbstractTile::AllInstantiatedTiles().empty());
    // LevelPlayer and HangingTileWatch subscribe to some of these events, so they have to be
    // destroyed before this check.
    ExpectNobodyListens(Match3Logic::OnLevelLoaded, Match3Logic::OnLevelLoadFailed, Match3Logic::OnShowBoard,
                        Match3Logic::OnStartGame, Match3Logic::OnStableBoard, Match3Logic::OnWinGame,
                        Match3Logic::OnLoseConditionReached, Match3Logic::OnEndBoard,
                        Match3Logic::OnFreeFallFinished, Match3Logic::OnDestroyLastFoundMatches,
                        Match3TurnDirector::OnNewMove, Match3TurnDirector::OnAnyTileDestroyed,
                        Match3TurnDirector::OnTileCreated, BoardAnimations::OnUserPerformedNewMove,
                        AbstractTile::OnAddScore, AbstractTile::OnTileMovingChanged,
                        AbstractTile::OnAnyTileGameObjDestroyed, AbstractBoardPiece::OnAddScore,
                        ScoreSystem::OnScoreUpdated, IMatchEngine::OnLevelUIInitialized,
                        Board::OnInitializing, Match3BoardRenderer::OnAppearEffectsFinished);
  }

 private:
  template <class... Events>
  void ExpectNobodyListens(const Events&... events) {
    // The events differ in type, so their counts are collected in argument order. A failure gives
    // the index of a count that is not 0; index 2 would be OnShowBoard.
    const std::vector<int> listeners{events.ListenerCount()...};
    EXPECT_THAT(listeners, ::testing::Each(0));
  }
};

}  // namespace qv
