/*
 * Plays real levels whose goals depend on what happens after a move: capsules that land, coins
 * that connect and pipes that add moves. LastMoveTest sets the counter to one move and makes a
 * chosen move, so the level must wait for the consequences before it decides. The BoardGoalsTest
 * cases check that coins count while moves follow quickly, and that the number shown before a
 * level equals the one used in it.
 */
#include <nlohmann/json.hpp>

#include "board/goals/AbstractLoseCondition.h"
#include "data/levels/GameLevels.h"
#include "engine/collecting/DropTile.h"
#include "levelflow/goals/DropGoals.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/loading/LevelGoals.h"
#include "levelflow/pipes/PipeCounterController.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

namespace {

// Tests that everything that follows from the last move still counts.
class LastMoveTest : public LevelTest {
 protected:
  static AbstractLoseCondition& Moves() { return *Match3Manager::Instance()->LoseCondition(); }

  // Makes a particular move instead of letting the player choose one. A failed ASSERT_TRUE leaves
  // only this helper, so the calling test still continues.
  static void MakeLastMove(LevelPlayer& player, BoardCoord from, TileMoveDirection direction) {
    Moves().SetRemainingMoves(1);
    const Match3Manager& engine = *Match3Manager::Instance();
    ASSERT_TRUE(engine.boardAnimations->TryToMoveTile(player.Board().At(from)->Tile(), direction));
    // The move was started directly through the animations, so the board is marked as unsettled by
    // hand.
    engine.logic->SetIsBoardStable(false);
  }
};

}  // namespace

TEST_F(LastMoveTest, LandingCapsuleWins) {
  Choose("Drennos", 9);
  LevelPlayer player(world, 1 / 20.0f);
  ASSERT_TRUE(player.WaitForTurn());
  player.Step();
  auto& goal = FirstGoal<QVDropWinCondition>();
  EXPECT_EQ(goal.ExitGraphics().size(), 7u) << "one exit for each column";
  // One capsule is enough to win, so the single move can decide the level.
  goal.destroyTiles[0].number = 1;
  // Stretches the time between landing and destruction. The level has no moves left meanwhile and
  // must not be lost before the capsule counts.
  player.Board().At(5, 3)->Tile()->Object().Find<DropTile>()->delayForDestruction = 5;
  MakeLastMove(player, {6, 5}, TileMoveDirection::Left);
  EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON);
}

TEST_F(LastMoveTest, ConnectingCoinsWin) {
  Choose("Vellumor", 3);
  LevelPlayer player(world, 1 / 20.0f);
  ASSERT_TRUE(player.WaitForTurn());
  FirstGoal<WinCollectTiles>().destroyTiles[0].number = 3;
  MakeLastMove(player, {5, 4}, TileMoveDirection::Bottom);
  EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON);
}

TEST_F(LastMoveTest, PipesAddMoves) {
  Choose("Vellumor", 23);
  LevelPlayer player(world, 1 / 20.0f);
  ASSERT_TRUE(player.WaitForTurn());
  // Makes sure that the level still offers a move from this cell. Otherwise a changed board would
  // look like an error in the pipes.
  const auto movesAPipe = [](const PossibleMatch& move) {
    return move.toMoveTile->Position() == BoardCoord{3, 4};
  };
  EXPECT_TRUE(
      std::ranges::any_of(Match3Manager::Instance()->matchesController->FindPossibleMatches(), movesAPipe));
  std::vector<int> heldBackAt;
  Owner listening;
  PipeCounterController::OnWallsHeldBack.Subscribe(&listening,
                                                   [&](int moves) { heldBackAt.push_back(moves); });
  MakeLastMove(player, {3, 4}, TileMoveDirection::Bottom);
  ASSERT_TRUE(player.WaitForTurn());
  EXPECT_GE(Moves().RemainingMoves(), 3) << "a cascade can match further pipes";
  // One of the remaining moves is not covered by the delay: with 3 moves left, the walls are
  // delayed by 2.
  EXPECT_EQ(world.Find<PipeCounterController>()->WallsDelayed(), Moves().RemainingMoves() - 1);
  EXPECT_EQ(heldBackAt.at(0), 1);
}

using BoardGoalsTest = LevelTest;

TEST_F(BoardGoalsTest, CoinsAreCollectedDuringFastPlay) {
  Choose("Vellumor", 3);
  LevelPlayer player(world, 1 / 20.0f);
  ASSERT_TRUE(player.WaitForTurn());
  // A reference, so the loop below sees the count change.
  const DestroyTilesPair& coins = FirstGoal<WinCollectTiles>().destroyTiles[0];
  Match3Manager::Instance()->boardAnimations->TryToMoveTile(player.Board().At(5, 4)->Tile(),
                                                            TileMoveDirection::Bottom);
  // Stops at the first counted coin. The limits of 400 frames and 6 moves keep the test finite if
  // none is counted.
  for (int frame = 1; frame < 400 && player.movesMade < 6 && coins.current == 0; ++frame) {
    // Tries a move every twelfth frame, without waiting for a turn, but only if tile input is not
    // held.
    if (frame % 12 == 0 && !LevelHolds::tileInput.IsHeld()) player.MakeMove();
    player.Step();
  }
  // The loop ends as soon as the count leaves zero, so at least three coins must have arrived
  // within one frame.
  EXPECT_GE(coins.current, 3);
  EXPECT_EQ(player.movesMade, 1);
}

TEST_F(BoardGoalsTest, MatchNumbersShownBeforeLevel) {
  struct Case {
    int level;
    Json settings;
    int wanted;
  };
  const Json levels = GameLevels::Active();
  // Level 7 takes its number from the patched setting. For level 17 the setting is ignored: a
  // quantity of 2 and a missing one both give 3.
  for (const Case& each : {Case{7, {{"hasToFillAll", false}, {"targetIlluminations", 5}}, 5},
                           Case{17, {{"quantity", 2}}, 3}, Case{17, {{"quantity", nullptr}}, 3}}) {
    SCOPED_TRACE(each.settings.dump());
    // Each case patches a fresh copy, so settings do not carry over to the next one.
    Json index = levels;
    Json& board = index["chapter"]["Drennos"]["coreMemories"][each.level - 1]["puzzle"][0];
    // Changes only the listed keys. A null value removes its key, which gives the case without a
    // quantity.
    board["objectives"].front().merge_patch(each.settings);
    GameLevels::Replace(std::move(index));
    Choose("Drennos", each.level);
    LevelPlayer player(world, 1 / 20.0f);
    ASSERT_TRUE(player.WaitForTurn());
    // The text built from the level data and the goal on the running board must agree.
    EXPECT_EQ(GetLevelGoals("Drennos", *BlackBoard::Instance()->Level()).at(0).at(0).goals.at(0).quantity,
              ToText(each.wanted));
    EXPECT_EQ(FirstGoal<AbstractWinCondition>().GetObjectivesLeft(), each.wanted);
  }
}

}  // namespace qv
