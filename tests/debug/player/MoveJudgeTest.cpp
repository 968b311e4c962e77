/*
 * Checks which swap the judge ranks first on real boards. A test typically opens a level, paints
 * or replaces a few tiles so that chosen moves compete, and brings the goal close to its end so
 * that one of them would finish it. The winner is then recognised by its colour, cell or tile
 * type. One test looks beneath the ranking and asks SwapOutcome which cells a swap would hit.
 */
#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "debug/player/MoveJudge.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/moves/PossibleMatchesController.h"
#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "support/SceneTest.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

constexpr int RED = 1, BLUE = 2, YELLOW = 4;
constexpr int PIT_CREATURE = 13;

class MoveJudgeTest : public SceneTest {
 protected:
  // Returns the move that belongs to the highest-ranked swap.
  PossibleMatch Choice() {
    const Match3Manager& engine = *Match3Manager::Instance();
    const std::vector<PossibleMatch> moves = engine.matchesController->FindPossibleMatches();
    // Needs at least one possible move, since at(0) throws on an empty ranking.
    const JudgedSwap best = MoveJudge(player->Board(), *engine.WinConditions()).Rank(moves).at(0);
    // A judged swap is matched by its two cells, so the move is found again through its start cell
    // and the neighbour in its direction. This relies on SIDES being in the order of the direction
    // values.
    return *std::ranges::find_if(moves, [&](const PossibleMatch& move) {
      const BoardCoord from = move.toMoveTile->Position();
      return from == best.from &&
             from + SwapOutcome::SIDES[static_cast<int>(move.directionToMove)] == best.to;
    });
  }

  void Paint(int color, const std::vector<BoardCoord>& cells) {
    for (const BoardCoord cell : cells) player->Board().At(cell)->Tile()->tileColor = color;
  }

  // Recolours all tiles so that no move is left. Tests then paint the moves that they need.
  void RemoveAllMoves() {
    // Row 0 becomes 1 2 3 4 5 1 and row 1 becomes 3 4 5 1 2 3. Equal colours are thus neither
    // adjacent nor two cells apart in a line, and a swap needs such a pair to complete a match.
    for (AbstractTile* tile : player->Board().GetAllTilesInBoard())
      if (tile->canHaveColor) tile->tileColor = (tile->Position().row * 2 + tile->Position().col) % 5 + 1;
  }

  // Replaces the tile in this cell.
  void ReplaceTile(int type, int color, BoardCoord cell) {
    // Remembers the old tile before spawning, because afterwards the cell would answer with the
    // new one.
    const Ref<AbstractTile> old = player->Board().At(cell)->Tile();
    Match3BoardRenderer::Active()->SpawnSpecificTileAt(cell, type, color);
    old->RemoveAtOnce();
  }

  void ClearFloorsBut(BoardCoord last) {
    // Leaves the goal one step short and a single layer in the given cell, so a move that clears
    // this cell wins the level.
    auto& goal = FirstGoal<WinIlluminablesOn>();
    goal.currentIlluminations = goal.targetIlluminations - 1;
    // The comparison yields 1 for the given cell and 0 for the others.
    for (auto* floor : GetBoardPieces<LayeredBoardPiece>()) floor->NumLayers = floor->BoardPosition() == last;
  }
};

}  // namespace

TEST_F(MoveJudgeTest, PrefersMovesThatHelpGoal) {
  Open("Drennos", 1);
  const auto helps = [&](const PossibleMatch& move) { return move.toMoveTile->tileColor == RED; };
  int helped = 0;
  for (int times = 0; times < 6 && player->WaitForTurn(); ++times, player->MakeMove()) {
    const auto moves = Match3Manager::Instance()->matchesController->FindPossibleMatches();
    // Turns without a red move prove nothing. They are played on but not counted, and the final
    // check demands at least three real comparisons.
    if (!std::ranges::any_of(moves, helps)) continue;
    EXPECT_TRUE(helps(Choice()));
    ++helped;
  }
  EXPECT_GT(helped, 2);
}

TEST_F(MoveJudgeTest, PrefersWinningMoveToLongestMatch) {
  Open("Drennos", 1);
  FirstGoal<WinCollectTiles>().destroyTiles[0].number = 3;
  // Moving the blue tile from {1,3} to {2,3} would join five in row 2. The red swap joins three in
  // row 4, which is enough for the shortened goal.
  Paint(BLUE, {{2, 1}, {2, 2}, {1, 3}, {2, 4}, {2, 5}});
  Paint(RED, {{4, 0}, {4, 1}, {4, 3}});
  EXPECT_EQ(Choice().toMoveTile->tileColor, RED);
}

TEST_F(MoveJudgeTest, PrefersMoveOverLastFloor) {
  Open("Drennos", 7);
  ClearFloorsBut({3, 2});
  Paint(BLUE, {{5, 1}, {5, 2}, {4, 3}, {5, 4}, {5, 5}});
  // The red tile at {2,2} completes its match in {3,2}, the cell with the last floor, while the
  // five blues in row 5 clear none.
  Paint(RED, {{3, 1}, {2, 2}, {3, 3}});
  EXPECT_EQ(Choice().toMoveTile->tileColor, RED);
}

TEST_F(MoveJudgeTest, PrefersMoveThatLinksCoins) {
  Open("Vellumor", 3);
  // Two coins are linked already, and this swap makes a third one fall beside them.
  EXPECT_EQ(Choice().toMoveTile->Position(), (BoardCoord{6, 4}));
}

TEST_F(MoveJudgeTest, PrefersMatchesBesideCrates) {
  Open("Drennos", 4);
  const auto touchesCrate = [&](const PossibleMatch& move) {
    return std::ranges::any_of(move.matcheableTiles, [&](const Ref<AbstractTile>& tile) {
      const BoardCoord side = SwapOutcome::SIDES[static_cast<int>(move.directionToMove)];
      // The moved tile is judged at the cell it lands on, the others where they stand. Find gives
      // null when there is no piece beside, which counts as no crate.
      const BoardCoord cell = tile->Position() + (tile == move.toMoveTile ? side : BoardCoord());
      return std::ranges::any_of(SwapOutcome::SIDES, [&](BoardCoord way) {
        const AbstractBoardPiece* beside = player->Board().Find(cell + way);
        return beside && dynamic_cast<const BlockerTile*>(beside->Tile());
      });
    });
  };
  // Red can join four in row 7 and blue three in row 2, so size alone would favour red.
  Paint(RED, {{7, 0}, {7, 1}, {7, 3}, {6, 2}});
  Paint(BLUE, {{2, 1}, {2, 2}, {1, 3}});
  EXPECT_TRUE(touchesCrate(Choice()));
}

TEST_F(MoveJudgeTest, PrefersMoveThatReleasesLastCapsule) {
  Open("Drennos", 9);
  FirstGoal<WinCollectTiles>().destroyTiles[0].number = 1;
  // Yellow offers five in a row as a lure. The expected blue move comes from the level's own
  // board.
  Paint(YELLOW, {{2, 1}, {2, 2}, {1, 3}, {2, 4}, {2, 5}});
  EXPECT_EQ(Choice().toMoveTile->tileColor, BLUE);
}

TEST_F(MoveJudgeTest, PredictsWhereLineTileFires) {
  Open("Drennos", 7);
  ClearFloorsBut({4, 5});
  Paint(BLUE, {{1, 1}, {1, 2}, {2, 3}, {1, 4}, {1, 5}});
  // The line tile drops from {3,1} into row 4 and matches there with {4,0} and {4,2}. The last
  // floor at {4,5} lies outside this match, so it is reached just if the line is predicted to fire
  // along row 4, not row 3.
  ReplaceTile(TileKind::HORIZONTAL, RED, {3, 1});
  Paint(RED, {{4, 0}, {4, 2}});
  EXPECT_EQ(Choice().toMoveTile->tileColor, RED);
}

TEST_F(MoveJudgeTest, PredictsThatLinesSkipPitCreature) {
  Open("Vellumor", 2);
  RemoveAllMoves();
  ReplaceTile(TileKind::HORIZONTAL, BLUE, {4, 2});
  Paint(BLUE, {{5, 0}, {5, 1}});
  ReplaceTile(PIT_CREATURE, 0, {5, 7});
  const auto moves = Match3Manager::Instance()->matchesController->FindPossibleMatches();
  // The next line reads the front move, and a second move could be a different swap than the one
  // described here.
  ASSERT_EQ(moves.size(), 1u);
  const SwapOutcome outcome(player->Board(), {4, 2}, {5, 2}, {&moves.front()}, {});
  // The line has to run on past the creature in {5,7} and still hit {5,8}.
  EXPECT_TRUE(outcome.Hit().contains({5, 8}));
  EXPECT_FALSE(outcome.Hit().contains({5, 7}));
}

TEST_F(MoveJudgeTest, IgnoresCoinsThatAreNotNeeded) {
  Open("Vellumor", 4);
  DestroyTilesPair& coins = FirstGoal<WinCollectTiles>().destroyTiles[0];
  // Marks the coin goal as met, so that moving coins closer brings nothing and the blue match
  // should win.
  coins.current = coins.number;
  RemoveAllMoves();
  Paint(RED, {{3, 1}, {4, 2}, {5, 2}});  // below two coins
  Paint(BLUE, {{4, 3}, {4, 4}, {3, 5}});
  EXPECT_EQ(Choice().toMoveTile->tileColor, BLUE);
}

TEST_F(MoveJudgeTest, PrefersColourBombs) {
  Open("Drennos", 1);
  ReplaceTile(TileKind::COLOR_BOMB, 0, {0, 2});
  // Gives the bomb a red neighbour on two sides with a blue tile behind each, so the colours it
  // can be swapped with are known.
  Paint(RED, {{0, 3}, {1, 2}});
  Paint(BLUE, {{0, 4}, {2, 2}});
  EXPECT_EQ(Choice().toMoveTile->tileType, TileKind::COLOR_BOMB);
}

}  // namespace qv
