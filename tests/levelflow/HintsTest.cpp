#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/moves/HintsController.h"
#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/hints/SwapOutcome.h"
#include "support/SceneTest.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

constexpr int RED = 1, BLUE = 2, YELLOW = 4;
constexpr int PIT_CREATURE = 13;

class HintsInLevelsTest : public SceneTest {
 protected:
  // What somebody is shown who does nothing.
  PossibleMatch AwaitHint() {
    std::optional<PossibleMatch> shown;
    Owner listening;
    HintsController::OnAnimHintTiles.Subscribe(&listening, [&](const PossibleMatch& move) { shown = move; });
    for (int frame = 0; frame < 200 && !shown; ++frame) player->Step();
    EXPECT_TRUE(shown);
    return shown.value_or(PossibleMatch());
  }

  void Paint(int color, const std::vector<BoardCoord>& cells) {
    for (const BoardCoord cell : cells) player->Board().At(cell)->Tile()->tileColor = color;
  }

  // Leaves no move but those that are painted afterwards.
  void TakeAllMovesAway() {
    for (AbstractTile* tile : player->Board().GetAllTilesInBoard())
      if (tile->canHaveColor) tile->tileColor = (tile->Position().row * 2 + tile->Position().col) % 5 + 1;
  }

  // In place of the tile that lies there.
  void Land(int type, int color, BoardCoord cell) {
    const Ref<AbstractTile> old = player->Board().At(cell)->Tile();
    Match3BoardRenderer::Active()->SpawnSpecificTileAt(cell, type, color);
    old->RemoveAtOnce();
  }

  void ClearFloorsBut(BoardCoord last) {
    auto& goal = FirstGoal<WinIlluminablesOn>();
    goal.currentIlluminations = goal.targetIlluminations - 1;
    for (auto* floor : GetBoardPieces<LayeredBoardPiece>()) floor->NumLayers = floor->BoardPosition() == last;
  }
};

}  // namespace

TEST_F(HintsInLevelsTest, HelpTheGoal) {
  Open("Drennos", 1);
  const auto helps = [&](const PossibleMatch& move) { return move.toMoveTile->tileColor == RED; };
  int hints = 0;
  for (int times = 0; times < 6 && player->WaitForTurn(); ++times, player->MakeMove()) {
    const auto moves = Match3Manager::Instance()->matchesController->FindPossibleMatches();
    if (!std::ranges::any_of(moves, helps)) continue;
    EXPECT_TRUE(helps(AwaitHint()));
    ++hints;
  }
  EXPECT_GT(hints, 2);
}

TEST_F(HintsInLevelsTest, ShowTheMoveThatWinsRatherThanTheLongestMatch) {
  Open("Drennos", 1);
  FirstGoal<WinCollectTiles>().destroyTiles[0].number = 3;
  Paint(BLUE, {{2, 1}, {2, 2}, {1, 3}, {2, 4}, {2, 5}});
  Paint(RED, {{4, 0}, {4, 1}, {4, 3}});
  EXPECT_EQ(AwaitHint().toMoveTile->tileColor, RED);
}

TEST_F(HintsInLevelsTest, ShowTheMoveOverTheLastFloor) {
  Open("Drennos", 7);
  ClearFloorsBut({3, 2});
  Paint(BLUE, {{5, 1}, {5, 2}, {4, 3}, {5, 4}, {5, 5}});
  Paint(RED, {{3, 1}, {2, 2}, {3, 3}});
  EXPECT_EQ(AwaitHint().toMoveTile->tileColor, RED);
}

TEST_F(HintsInLevelsTest, ShowTheMoveThatLinksCoins) {
  Open("Vellumor", 3);
  // Two lie linked, and this swap drops a third beside them.
  EXPECT_EQ(AwaitHint().toMoveTile->Position(), (BoardCoord{6, 4}));
}

TEST_F(HintsInLevelsTest, ShowMatchesBesideCrates) {
  Open("Drennos", 4);
  const auto touchesCrate = [&](const PossibleMatch& move) {
    return std::ranges::any_of(move.matcheableTiles, [&](const Ref<AbstractTile>& tile) {
      const BoardCoord side = SwapOutcome::SIDES[static_cast<int>(move.directionToMove)];
      const BoardCoord cell = tile->Position() + (tile == move.toMoveTile ? side : BoardCoord());
      return std::ranges::any_of(SwapOutcome::SIDES, [&](BoardCoord way) {
        const AbstractBoardPiece* beside = player->Board().Find(cell + way);
        return beside && dynamic_cast<const BlockerTile*>(beside->Tile());
      });
    });
  };
  Paint(RED, {{7, 0}, {7, 1}, {7, 3}, {6, 2}});
  Paint(BLUE, {{2, 1}, {2, 2}, {1, 3}});
  EXPECT_TRUE(touchesCrate(AwaitHint()));
}

TEST_F(HintsInLevelsTest, ShowTheMoveThatBringsTheLastCapsuleOut) {
  Open("Drennos", 9);
  FirstGoal<WinCollectTiles>().destroyTiles[0].number = 1;
  Paint(YELLOW, {{2, 1}, {2, 2}, {1, 3}, {2, 4}, {2, 5}});
  EXPECT_EQ(AwaitHint().toMoveTile->tileColor, BLUE);
}

TEST_F(HintsInLevelsTest, KnowWhereALineTileWillFire) {
  Open("Drennos", 7);
  ClearFloorsBut({4, 5});
  Paint(BLUE, {{1, 1}, {1, 2}, {2, 3}, {1, 4}, {1, 5}});
  Land(TileKind::HORIZONTAL, RED, {3, 1});
  Paint(RED, {{4, 0}, {4, 2}});
  EXPECT_EQ(AwaitHint().toMoveTile->tileColor, RED);
}

TEST_F(HintsInLevelsTest, KnowThatLinesPassOverThePitCreature) {
  Open("Vellumor", 2);
  TakeAllMovesAway();
  Land(TileKind::HORIZONTAL, BLUE, {4, 2});
  Paint(BLUE, {{5, 0}, {5, 1}});
  Land(PIT_CREATURE, 0, {5, 7});
  const auto moves = Match3Manager::Instance()->matchesController->FindPossibleMatches();
  ASSERT_EQ(moves.size(), 1u);
  const SwapOutcome outcome(player->Board(), {4, 2}, {5, 2}, {&moves.front()}, {});
  EXPECT_TRUE(outcome.Hit().contains({5, 8}));
  EXPECT_FALSE(outcome.Hit().contains({5, 7}));
}

TEST_F(HintsInLevelsTest, PassOverCoinsThatNobodyWants) {
  Open("Vellumor", 4);
  DestroyTilesPair& coins = FirstGoal<WinCollectTiles>().destroyTiles[0];
  coins.current = coins.number;
  TakeAllMovesAway();
  Paint(RED, {{3, 1}, {4, 2}, {5, 2}});  // under two of them
  Paint(BLUE, {{4, 3}, {4, 4}, {3, 5}});
  EXPECT_EQ(AwaitHint().toMoveTile->tileColor, BLUE);
}

TEST_F(HintsInLevelsTest, ShowAllThatASwapMatches) {
  Open("Drennos", 1);
  Paint(BLUE, {{3, 0}, {3, 1}, {3, 3}});
  Paint(RED, {{3, 2}, {3, 4}, {3, 5}});
  Paint(YELLOW, {{2, 5}, {3, 6}, {4, 6}, {5, 5}});
  EXPECT_EQ(AwaitHint().matcheableTiles.size(), 6u);
}

TEST_F(HintsInLevelsTest, KnowWhatAColourBombIsWorth) {
  Open("Drennos", 1);
  Land(TileKind::COLOR_BOMB, 0, {0, 2});
  Paint(RED, {{0, 3}, {1, 2}});
  Paint(BLUE, {{0, 4}, {2, 2}});
  EXPECT_EQ(AwaitHint().toMoveTile->tileType, TileKind::COLOR_BOMB);
}

}  // namespace qv
