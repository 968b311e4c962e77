/*
 * Plays levels in which a rival takes turns with the player and both fight for the ownership of
 * cells. Begin sets up a rival that answers at once and records turns, moves and extra moves as
 * characters in events, so that a test can check their order with a string such as "(e)". Move
 * makes a prepared match and waits for the player's next turn, while BeginMove returns as soon as
 * the swap has started, for tests that look into the rival's turn. The last test compares rivals
 * of rising strength over many games.
 */
#include "board/BoardLookUps.h"
#include "debug/player/MoveJudge.h"
#include "levelflow/goals/LoseMoves.h"
#include "levelflow/versus/BattleBoardPiece.h"
#include "levelflow/versus/BattleMatcherController.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/draw/SpriteRenderer.h"
#include "rendering/cells/BattleBoardPieceRenderer.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

namespace {

using Turn = BattleTurns::TurnStates;

class VersusTest : public LevelTest {
 protected:
  // Starts a level with a rival that answers every move, on a board that cannot be won.
  void Begin(int seed = 1) {
    // Begin can run several times in one test, so the player of the previous level goes before the
    // next level is chosen.
    player.reset();
    world.random.Seed(static_cast<std::uint64_t>(seed));
    Choose("Drennos", 20);
    player.emplace(world, 1 / 20.0f);
    ASSERT_TRUE(player->WaitForTurn());
    rival = world.Find<BattleMatcherController>();
    goal = world.Find<QVBattleModeWinCondition>();
    moves = dynamic_cast<LoseMoves*>(Match3Manager::Instance()->LoseCondition());
    // Without a delay or extra moves the rival makes exactly one move per turn, which keeps the
    // event strings predictable.
    rival->initialTurnsDelay = rival->maxEnemyExtraMoves = 0;
    goal->battlePiecesToOwn = 99;
    events.clear();
    // Drops the subscriptions of an earlier Begin, which would otherwise record each event twice.
    listening.EndAllOwned();
    BattleTurns::OnTurnChanged.Subscribe(
        &listening, [this](Turn turn) { events += turn == Turn::enemyTurn ? "(" : ")"; });
    BattleTurns::OnPlayerGotExtraMove.Subscribe(&listening, [this] { events += "+"; });
    BattleTurns::OnEnemyGotExtraMove.Subscribe(&listening, [this] { events += "*"; });
    BattleMatcherController::OnEnemyMoved.Subscribe(&listening, [this](AbstractTile&) { events += "e"; });
  }
  void TearDown() override {
    // The subscriptions end first, so that nothing is recorded while the level is taken down.
    listening.EndAllOwned();
    player.reset();
    ExpectNothingLeft();
    EXPECT_FALSE(BattleController::boostersBlock.IsHeld());
    LevelTest::TearDown();
  }

  // Colours the board so that the only match is one of three or four tiles in the top row, and starts the
  // swap for it.
  void BeginMove(int length = 3) {
    for (AbstractTile* tile : player->Board().GetAllTilesInBoard()) {
      // Even rows alternate between colours 2 and 3, odd rows between 4 and 5; row 1, column 3
      // gets 2 + 2 + 1 = 5. Equal colours are two cells apart, so no line exists and no swap of
      // neighbours makes one.
      tile->tileColor = 2 + tile->Position().row % 2 * 2 + tile->Position().col % 2;
      if (tile->isTrigger) tile->tileColor = 0;
    }
    // For three, columns 1, 2 and 4 get colour 1, and the tile from column 4 moves into the gap at
    // 3. For four, column 5 gets its pattern colour 3 back, column 4 and the tile below the gap
    // get colour 1, and that tile moves up to complete columns 1 to 4.
    for (const int column : {1, 2, length + 1}) At(0, column).Tile()->tileColor = 1;
    if (length == 4)
      At(0, 5).Tile()->tileColor = 3, At(0, 4).Tile()->tileColor = At(1, 3).Tile()->tileColor = 1;
    AbstractTile* moved = length == 4 ? At(1, 3).Tile() : At(0, 4).Tile();
    ASSERT_TRUE(Match3Manager::Instance()->boardAnimations->TryToMoveTile(moved, At(0, 3).Tile()));
  }
  void Move(int length = 3) {
    BeginMove(length);
    // The result is not checked, because the level may end with this move instead of giving the
    // turn back.
    player->WaitForTurn();
  }
  // Plays on to the end, choosing moves by who owns the cells.
  void PlayForCells() {
    Match3Manager& engine = *Match3Manager::Instance();
    // WaitForTurn returns false once the level has ended, which ends the loop.
    while (player->WaitForTurn()) {
      const auto swaps = MoveJudge(player->Board(), *engine.WinConditions())
                             .Rank(engine.matchesController->FindPossibleMatches());
      // The judge's first choice is played. Without any swap the loop just steps on, which gives
      // the game time to provide one.
      if (!swaps.empty())
        engine.boardAnimations->TryToMoveTile(player->Board().At(swaps.front().from)->Tile(),
                                              player->Board().At(swaps.front().to)->Tile());
      player->Step();
    }
  }
  BattleBoardPiece& At(int row, int column) {
    // The cast to a reference throws if the cell is not a battle piece, so a wrong level fails at
    // once.
    return dynamic_cast<BattleBoardPiece&>(*GetBoardPiece(row, column));
  }

  std::optional<LevelPlayer> player;
  Ref<BattleMatcherController> rival;
  Ref<QVBattleModeWinCondition> goal;
  Ref<LoseMoves> moves;
  Owner listening;
  // ( and ) enclose the rival's turns, e is one of its moves; + and * are extra moves for the player and the
  // rival.
  std::string events;
};

TEST_F(VersusTest, RivalTurnBlocksPlayerAndCostsNoMoves) {
  Begin();
  EXPECT_EQ(goal->playerPieces, 5);
  const int before = moves->RemainingMoves();
  BeginMove();
  ASSERT_TRUE(StepUntil([&] { return rival->IsEnemyTurn(); }));
  EXPECT_EQ(At(0, 2).ownedBy, BattleOwner::player);
  // The match adds three cells to the five owned at the start. Tiles that fall into further
  // matches may add more.
  EXPECT_GE(goal->playerPieces, 8);
  EXPECT_EQ(goal->TilesToReachAtFirst(), 94) << "99 cells to own, minus the 5 owned at the start";
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld() && BattleController::boostersBlock.IsHeld());
  // A hit counts for whoever has the turn, so the cell just won by the player goes to the rival.
  At(0, 2).HitPiece();
  EXPECT_EQ(At(0, 2).ownedBy, BattleOwner::enemy);

  const int score = Match3Manager::Instance()->scoreSystem->Score();
  ASSERT_TRUE(player->WaitForTurn());
  EXPECT_EQ(events, "(e)");
  EXPECT_GT(Match3Manager::Instance()->scoreSystem->Score(), score)
      << "tiles destroyed by the rival must also score";
  // The player's own move costs one; the rival's must cost nothing.
  EXPECT_EQ(moves->RemainingMoves(), before - 1);
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(VersusTest, PlayerKeepsTurnUntilRivalIsDue) {
  Begin();
  // The rival acts after every second move, so the first one leaves the turn with the player and
  // records nothing.
  rival->turnsBeforeActing = 2;
  Move();
  EXPECT_EQ(events, "");
  EXPECT_FALSE(moves->testBlock.IsHeld());
  Move();
  EXPECT_EQ(events, "(e)");
}

TEST_F(VersusTest, FailedSwapDoesNotEndTurn) {
  Begin();
  // Colour 0 matches nothing, not even itself, so the swap in row 6 is certain to fail. It still
  // starts, and input stays held until the tiles are back.
  for (AbstractTile* tile : player->Board().GetAllTilesInBoard())
    if (tile->Position().row > 3) tile->tileColor = 0;
  ASSERT_TRUE(Match3Manager::Instance()->boardAnimations->TryToMoveTile(At(6, 3).Tile(), At(6, 4).Tile()));
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  ASSERT_TRUE(player->WaitForTurn());
  EXPECT_EQ(events, "");
}

TEST_F(VersusTest, PowerTileGrantsExtraMoveAfterLastMove) {
  Begin();
  moves->SetRemainingMoves(1);
  // Four in a line create a power tile. Its extra move must arrive before the level counts as
  // lost, although no moves were left.
  Move(4);
  EXPECT_EQ(events, "+");
  ASSERT_EQ(player->ending, LevelPlayer::PLAYING);
  // Power tiles are removed so that they cannot take part in the next match. The seconds after
  // that let the board refill, since BeginMove needs tiles in the cells it colours.
  for (AbstractTile* tile : player->Board().GetAllTilesInBoard())
    if (tile->isTrigger) tile->RemoveAtOnce();
  StepSeconds(3);
  Move();
  // The rival still answers the very last move before the level is lost.
  EXPECT_EQ(events, "+(e)");
  EXPECT_EQ(player->ending, LevelPlayer::LOST);
}

TEST_F(VersusTest, WinningEndsRivalTurn) {
  Begin();
  BeginMove();
  ASSERT_TRUE(StepUntil([&] { return rival->IsEnemyTurn(); }));
  // The player already owns more than one cell, so the goal is reached in the middle of the
  // rival's turn. That turn must close without a move, hence "()".
  goal->battlePiecesToOwn = 1;
  moves->SetRemainingMoves(2);
  Match3Manager::Instance()->logic->AskForStableBoard();
  EXPECT_EQ(player->PlayToTheEnd(), LevelPlayer::WON);
  EXPECT_EQ(events, "()");
}

TEST_F(VersusTest, RivalChoosesMoveByKindThenDifficulty) {
  Begin();
  // Builds a possible move from a run of tiles to the right of the given cell. The choice is
  // recognised by its first tile, so every run here starts in a different cell.
  const auto over = [&](int row, int column, int length = 3) {
    PossibleMatch move{At(row, column).Tile()};
    for (int step = 0; step < length; ++step) move.matcheableTiles.push_back(At(row, column + step).Tile());
    return move;
  };
  // The first five moves are worth 5, 3, 1, 4 and -1. The last one creates a power tile.
  const std::vector possible{over(5, 0), over(3, 0), over(2, 5), over(4, 0), over(0, 4), over(3, 3, 4)};
  rival->chanceToIncludeTriggers = 0;
  // With no chance of a power tile, difficulty picks by worth: 100 takes 5, 70 takes 4, 50 takes
  // 3, and 0 takes 1 but not -1. With a chance of 100 the power tile wins even at difficulty 0.
  const struct {
    float difficulty, chance;
    std::size_t chosen;
  } CASES[]{{100, 0, 0}, {0, 0, 2}, {50, 0, 1}, {70, 0, 3}, {0, 100, 5}};
  for (const auto& each : CASES) {
    rival->difficulty = each.difficulty;
    rival->chanceToCreateTrigger = each.chance;
    EXPECT_EQ(rival->AIMatchPriorityChooser(possible).toMoveTile, possible[each.chosen].toMoveTile)
        << each.difficulty;
  }
  // The chance is still 100 from the last case, but no turn may create a power tile now, so the
  // move worth -1 is taken.
  rival->consecutiveTurnsEnemyCanCreateTriggers = 0;
  EXPECT_EQ(rival->AIMatchPriorityChooser({possible[5], possible[4]}).toMoveTile, possible[4].toMoveTile);
}

TEST_F(VersusTest, RivalWithoutMovesWaitsForReshuffle) {
  Begin();
  BeginMove();
  ASSERT_TRUE(StepUntil([&] { return rival->IsEnemyTurn(); }));
  BoardShuffleController::OnBoardShuffleFinished.Subscribe(&listening, [this] { events += "~"; });
  // The same pattern as in BeginMove, without a prepared match, leaves the rival nothing to swap.
  for (AbstractTile* tile : player->Board().GetAllTilesInBoard())
    tile->tileColor = 1 + tile->Position().row % 2 * 2 + tile->Position().col % 2;
  ASSERT_TRUE(rival->GetAllPossibleMatches().empty());
  Match3Manager::Instance()->logic->AskForStableBoard();
  ASSERT_TRUE(player->WaitForTurn());
  // The rival's turn stays open during the reshuffle, and its move follows afterwards.
  EXPECT_EQ(events, "(~e)");
}

TEST_F(VersusTest, AdjacentCellsOfOneOwnerConnect) {
  Begin();
  // Returns one letter for each quarter of the cell, row by row: R for round, S for side, I for inside and C
  // for concave.
  const auto shapeAt = [&](int row, int column) {
    // Gives the renderer time to pick its sprites after a change of owner.
    Step(2);
    const auto& land = *At(row, column).PieceRenderer()->Find<BattleBoardPieceRenderer>();
    std::string shape;
    for (const Ref<SpriteRenderer>& quarter : land.slotsRenderer)
      shape += quarter->sprite == land.rounded        ? 'R'
               : quarter->sprite == land.normalBorder ? 'S'
               : quarter->sprite == land.normal       ? 'I'
                                                      : 'C';
    return shape;
  };
  // The cells add up from step to step. A neighbour on the right turns the right quarters from
  // round to side. One below as well makes the lower right quarter concave, and the cell at (3, 3)
  // closes that corner to inside.
  const struct {
    BoardCoord taken;
    const char* shapeOfFirst;
  } STEPS[]{{{2, 2}, "RRRR"}, {{2, 3}, "RSRS"}, {{3, 2}, "RSSC"}, {{3, 3}, "RSSI"}};
  for (const auto& step : STEPS) {
    At(step.taken.row, step.taken.col).SetOwnedByPlayer();
    EXPECT_EQ(shapeAt(2, 2), step.shapeOfFirst);
  }
  EXPECT_EQ(shapeAt(1, 1), "CIIC") << "a cell without an owner must be concave towards cells that have one";
}

// The player must consider who owns the cells. A player who always takes the first move stays in one corner
// and wins back whatever a good rival has just taken there, so that all rivals seem equally strong.
TEST_F(VersusTest, HarderRivalWinsMoreOften) {
  const char* games = std::getenv("QUORVANE_TEST_DUELS");
  if (!games) GTEST_SKIP() << "set QUORVANE_TEST_DUELS to the number of games";
  int winsOfEasier = -1;
  // Each rival is at least as strong as the one before: first difficulty, then the chances for
  // power tiles are raised.
  for (const auto& [difficulty, chances] : {std::pair(0.0f, 0.0f), {100.0f, 0.0f}, {100.0f, 100.0f}}) {
    int wins = 0;
    for (int game = 0; game < std::atoi(games); ++game) {
      // The game number is the seed, so every rival plays the same series of seeds. Begin also
      // resets the goal and the rival, so the settings below must come after it.
      Begin(game);
      goal->battlePiecesToOwn = 44;
      moves->SetRemainingMoves(10);
      rival->difficulty = difficulty;
      rival->chanceToCreateTrigger = rival->chanceToIncludeTriggers = chances;
      rival->maxEnemyExtraMoves = 1;
      // Begin ends earlier subscriptions, so this one is made anew for every game. It marks a win
      // at once, which ends PlayForCells without playing out the rest.
      Match3Logic::OnWinGame.Subscribe(&listening, [this] { player->ending = LevelPlayer::WON; });
      PlayForCells();
      wins += player->ending == LevelPlayer::LOST;
    }
    std::printf("difficulty %.0f, chances %.0f: the rival wins %d of %s\n", difficulty, chances, wins, games);
    // Stores the new count and compares it with the previous one, which must be smaller. Starting
    // from -1 lets the easiest rival pass even without a win.
    EXPECT_GT(wins, std::exchange(winsOfEasier, wins));
  }
}

}  // namespace

}  // namespace qv
