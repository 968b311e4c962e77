/*
 * Checks the tiles that are collected instead of matched by colour: capsules that leave at exits,
 * the controller that queues new capsules, coins that link up into groups, and pipes that go off
 * in lines. The fixture builds a 7x7 picture without gravity, so that gaps stay where they are and
 * coordinates keep their meaning. A test then raises or awaits a stable board, or lets a fixed
 * time pass, and reads the result from events, counters or references that turn empty when their
 * tile is destroyed.
 */
#include "engine/collecting/DropTile.h"
#include "engine/collecting/QVConnectionSpawner.h"
#include "levelflow/pipes/PipeEffect.h"
#include "levelflow/pipes/PipeTile.h"
#include "platform/particles/ParticleSystem.h"
#include "rendering/collecting/QVConnectionRenderer.h"
#include "support/HitTest.h"

namespace qv {

namespace {

// The helpers fill the members afresh for each board, so one test can play several boards in turn.
// References to coins or controllers of an earlier board are replaced by the next PlayCoins or
// PlaySpawner.
class CollectingTest : public HitTest {
 protected:
  using Places = std::vector<BoardCoord>;

  // The result has the order of places, which lets tests address a tile by its index. T may be a
  // base class such as AbstractTile when the kind is known only by its name.
  template <class T>
  static std::vector<Ref<T>> PutAll(SceneObject& board, const Places& places, const char* name) {
    std::vector<Ref<T>> tiles;
    for (const BoardCoord place : places) {
      tiles.push_back(Put<T>(board, place, name));
      tiles.back()->affectsGravity = false;
    }
    return tiles;
  }

  // Runs prepare last, when coins and collector are already set, so it can change both before play
  // begins. On return the board has been stable once and neighbouring coins are linked.
  void PlayCoins(const Places& places, std::function<void()> prepare = {}) {
    PlayWithoutGravity(StablePicture(7, 7), [&](SceneObject& board) {
      coins = PutAll<CoinTile>(board, places, "QVTile_Coin");
      collector = PutController<QVConnectionSpawner>(board, "QVConnectionSpawnerController");
      collector->minTilesToDestroy = 3;
      if (prepare) prepare();
    });
    WaitForStableBoard();
  }
  void WaitForStableBoard() {
    logic->AskForStableBoard();
    Settle();
  }
  // Lets a fixed time pass whether or not the board is at rest. It runs whole steps, so it can
  // overshoot by part of one.
  void Wait(float seconds) {
    const double end = world.clock.realTime + seconds;
    while (world.clock.realTime < end) Step();
  }
  int CoinsLeft() const {
    return static_cast<int>(std::ranges::count_if(coins, [](auto& coin) { return bool(coin); }));
  }
  // Takes an index into coins. The coin must still exist and have a connection renderer, otherwise
  // the cast to a reference throws.
  int LinksOf(std::size_t coin) const {
    return dynamic_cast<QVConnectionRenderer&>(*coins[coin]->Renderer()).GetNumConnections();
  }

  // Plays a board whose controller requests capsules. They stay in the queue, as the board has no spawner.
  void PlaySpawner(std::function<void(SceneObject& board)> prepare) {
    // Both limits of 9 are out of reach in the few moves that the tests make, so a case only has
    // to tighten the one setting it is about. For that reason prepare runs after them.
    PlayWithoutGravity(StablePicture(7, 7), [&](SceneObject& board) {
      spawner = PutController<DroppersTileSpawnerController>(board, "QVDropperSpawnerController");
      spawner->spawnRule->ruleEntries.emplace_back(DROP);
      spawner->maxTilesOnBoard = 9;
      spawner->totalTilesToSpawn = 9;
      prepare(board);
    });
    // The new board has a full bottom row again.
    tilesTaken = 0;
  }
  // Returns the length of the queue after each of the moves.
  std::vector<int> QueueAfterMoves(int moves) {
    std::vector<int> lengths;
    for (; moves > 0; --moves) {
      // Each move uses up the next tile of the bottom row, and the column carries over from call
      // to call. A board of seven columns therefore allows seven moves in total.
      Board().Tile(6, tilesTaken++)->Destroy();
      Step(2);
      // The move is reported by hand, as no swap takes place.
      spawner->NewMove();
      lengths.push_back(static_cast<int>(root->tileSpawnerController->CommonSpawnList().size()));
    }
    return lengths;
  }

  // The spawn rule and the ignore list must name the same type, otherwise the ignore cases would
  // test nothing.
  static constexpr int DROP = 15;
  std::vector<Ref<CoinTile>> coins;
  Ref<QVConnectionSpawner> collector;
  Ref<DroppersTileSpawnerController> spawner;
  int tilesTaken = 0;
  Owner listening;
};

}  // namespace

TEST_F(CollectingTest, BombsDestroyPipesButNotCapsulesOrCoins) {
  int pipeEffects = 0;
  PipeEffect::OnPipesMatch.Subscribe(&listening, [&](const auto&) { ++pipeEffects; });
  for (const std::string kind : {"QVTile_Drop", "QVTile_Coin", "QVTile_Pipe"})
    for (const Hit hit : {Hit::MATCH_BESIDE, Hit::MATCH_AROUND, Hit::MATCH_AT_CORNER, Hit::LINE, Hit::BOMB,
                          Hit::COLOR_BOMB_ON, Hit::COLOR_BOMB_BESIDE, Hit::PAIR, Hit::CRYSTAL_BESIDE,
                          Hit::CRYSTAL_WITH_BOMB, Hit::CRYSTAL_WITH_LINE}) {
      SCOPED_TRACE(kind + ", " + NameOf(hit));
      Ref<AbstractTile> tile;
      Aim(hit,
          [&](SceneObject& board) { tile = PutAll<AbstractTile>(board, {TARGET}, kind.c_str()).front(); });
      Strike();
      // Only a bomb blast takes a pipe, whether it comes from the bomb itself or is carried by a
      // crystal. Lines, colour bombs and neighbouring matches leave all three kinds alone.
      const bool isTaken = kind == "QVTile_Pipe" && (hit == Hit::BOMB || hit == Hit::CRYSTAL_WITH_BOMB);
      // Has to stop the test on failure, because the next line uses the tile if it should have
      // survived.
      ASSERT_EQ(!tile, isTaken);
      // A hit that spares the tile must not leave it locked for the player either.
      EXPECT_TRUE(isTaken || tile->IsUserMoveable());
    }
  // Pipes that a bomb removes do not count as a match of pipes.
  EXPECT_EQ(pipeEffects, 0);
}

// ---- Capsules ----

TEST_F(CollectingTest, CapsuleLeavesAtExits) {
  using Prepare = std::function<void(SceneObject&, DropTile&)>;
  // Swaps the piece at (4, 3), which is directly below the capsule only because TARGET is (3, 3).
  const auto pieceBelow = [](const char* name) -> Prepare {
    return [=](SceneObject& board, DropTile&) { PutPiece(board, {4, 3}, name); };
  };
  const struct {
    const char* what;
    BoardCoord place;
    Prepare prepare;
    bool leaves;
  } CASES[]{
      {"the last row", {6, 3}, nullptr, true},
      {"the middle", TARGET, nullptr, false},
      {"above a hole that stops tiles", TARGET, pieceBelow("QVNormalEmptyBoardPiece"), true},
      {"above a hole that tiles fall through", TARGET, pieceBelow("QVEmptyBoardPiece"), false},
      {"a despawner", TARGET,
       [](SceneObject&, DropTile& drop) { drop.BoardPiece()->Object().Add<DropTileDespawnerBehaviour>(); },
       true},
      {"no exits", {6, 3}, [](SceneObject&, DropTile& drop) { drop.destroyOnBoardLimit = false; }, false},
      {"below a drop goal", TARGET,
       [](SceneObject& board, DropTile& drop) {
         // The goal lies at (1, 3) and the capsule starts two rows further down, so being past the
         // goal is enough to leave.
         drop.destroyOnManualLimit = true;
         PutPiece(board, {1, 3}, "QVDropGoalBoardPiece");
       },
       true}};
  for (const auto& each : CASES) {
    SCOPED_TRACE(each.what);
    Ref<DropTile> drop;
    PlayWithoutGravity(StablePicture(7, 7), [&](SceneObject& board) {
      drop = PutAll<DropTile>(board, {each.place}, "QVTile_Drop").front();
      // With a delay of 0.5 s, the check at 0.3 s finds a leaving capsule locked but still
      // present, and the one at 0.7 s finds it gone.
      drop->delayForDestruction = 0.5f;
      if (each.prepare) each.prepare(board, *drop);
    });
    Wait(0.3f);
    EXPECT_EQ(drop->IsUserMoveable(), !each.leaves);
    Wait(0.4f);
    // The counter is shared by all boards, so an exact 0 or 1 also shows that capsules of earlier
    // cases are no longer counted.
    EXPECT_EQ(DropTile::aliveDropTiles, each.leaves ? 0 : 1);
  }
}

TEST_F(CollectingTest, RevertedSwapDoesNotCollectCapsule) {
  Ref<DropTile> drop;
  PlayWithoutGravity(StablePicture(7, 7), [&](SceneObject& board) {
    drop = PutAll<DropTile>(board, {{5, 3}}, "QVTile_Drop").front();
  });
  // The swap puts the capsule in the last row for a moment. It makes no match and is undone, and
  // that brief visit to an exit must not count.
  ASSERT_TRUE(Swap(5, 3, TileMoveDirection::Bottom));
  Wait(1.5f);
  ASSERT_TRUE(drop);
  EXPECT_EQ(drop->Position(), (BoardCoord{5, 3}));
}

TEST_F(CollectingTest, CapsuleWaitsForPendingActions) {
  Ref<DropTile> drop;
  int reached = 0;
  DropTile::OnDropTileReachedDestination.Subscribe(&listening, [&](DropTile&) { ++reached; });
  PlayWithoutGravity(StablePicture(7, 7), [&](SceneObject& board) {
    drop = Put<DropTile>(board, {6, 3}, "QVTile_Drop");
    // One action reports that it is done and the other does not, which is enough to hold the
    // capsule back at the exit.
    for (const bool isDone : {true, false})
      drop->AddActionBeforeDestroy([=](AbstractTile&) { return isDone; });
  });
  Wait(1);
  EXPECT_EQ(reached, 0);
  drop->FinishOneActionBeforeDestroy();
  drop->FinishOneActionBeforeDestroy();
  // No step runs after the last call, so the event must be raised within the calls, and only once.
  EXPECT_EQ(reached, 1);
}

// ---- Capsule spawner ----

TEST_F(CollectingTest, SpawnerRespectsItsLimits) {
  // A capsule that is already on the board counts towards the board limit: with a limit of 3, only
  // two more can be queued.
  const auto withCapsule = [](SceneObject& board) { PutAll<DropTile>(board, {TARGET}, "QVTile_Drop"); };
  const struct {
    const char* what;
    std::function<void(SceneObject&)> prepare;
    std::vector<int> queue;
  } CASES[]{
      {"total limit", [&](auto&) { spawner->totalTilesToSpawn = 2; }, {1, 2, 2, 2}},
      {"board limit", [&](auto& board) { withCapsule(board), spawner->maxTilesOnBoard = 3; }, {1, 2, 2, 2}},
      {"every third move", [&](auto&) { spawner->turnsToSpawn = 3; }, {1, 1, 1, 2}},
      {"a delay", [&](auto& board) { withCapsule(board), spawner->initialTurnsDelay = 3; }, {1, 1, 1, 2}},
      {"no delay without a capsule", [&](auto&) { spawner->initialTurnsDelay = 3; }, {1, 2, 3, 4}},
      {"filling up the queue",
       [&](auto&) { spawner->isInfiniteSpawner = true, spawner->maxTilesToSpawnPerTurn = 3; },
       {3, 3, 3, 3}},
      {"zero probability", [&](auto&) { spawner->probability = 0; }, {0, 0, 0, 0}},
      {"ignored type", [&](auto&) { spawner->AddToIgnoreTypesList(DROP); }, {0, 0, 0, 0}}};
  for (const auto& each : CASES) {
    SCOPED_TRACE(each.what);
    PlaySpawner(each.prepare);
    EXPECT_EQ(QueueAfterMoves(4), each.queue);
    // Free fall empties the queue, and the move after it must not request anything new.
    Match3Logic::OnFreeFall();
    EXPECT_EQ(QueueAfterMoves(1), std::vector{0});
  }
}

TEST_F(CollectingTest, SpawnDueWhileTypeIsIgnoredIsDeferred) {
  PlaySpawner([&](auto&) { spawner->turnsToSpawn = 2; });
  // A gap of two moves makes capsules due on moves 1, 3 and 5. Move 3 falls in the ignored period,
  // so its capsule comes on move 4 instead of waiting for move 5.
  EXPECT_EQ(QueueAfterMoves(2), (std::vector{1, 1}));
  spawner->AddToIgnoreTypesList(DROP);
  EXPECT_EQ(QueueAfterMoves(1), std::vector{1});
  spawner->RemoveFromIgnoreTypesList(DROP);
  EXPECT_EQ(QueueAfterMoves(1), std::vector{2});
}

// ---- Coins ----

TEST_F(CollectingTest, CoinShowsTrailDuringSwap) {
  PlayCoins({TARGET});
  const auto trails = [&] { return coins[0]->Model()->FindAllInTree<ParticleSystem>().size(); };
  // The model may have particle systems of its own, so the trail shows only as a difference from
  // this count.
  const std::size_t atRest = trails();
  ASSERT_TRUE(Swap(3, 3, TileMoveDirection::Right));
  Step(2);
  EXPECT_GT(trails(), atRest);
  Wait(1.5f);
  EXPECT_EQ(trails(), atRest);
}

TEST_F(CollectingTest, ConnectedCoinsAreCollectedInThrees) {
  PlayCoins({{3, 1}, {3, 2}, {4, 3}});
  // The coin at (4, 3) touches (3, 2) only at a corner, which does not link them while diagonals
  // are off.
  EXPECT_EQ(std::vector({LinksOf(0), LinksOf(1), LinksOf(2)}), std::vector({1, 1, 0}));
  coins[0]->ResetConnections();
  EXPECT_EQ(LinksOf(1), 0) << "resetting one coin must disconnect the whole group";
  Wait(2);
  // Two linked coins stay below the minimum of 3, however long the board waits.
  EXPECT_EQ(CoinsLeft(), 3);

  PlayCoins({{3, 1}, {3, 2}, {4, 3}}, [&] {
    collector->allowDiagonals = true;
    collector->canConnectTiles = false;
  });
  // Turning off canConnectTiles holds back the collection, yet the diagonal group is already
  // formed and locked for the player.
  EXPECT_FALSE(coins[2]->IsUserMoveable());
  collector->canConnectTiles = true;
  Wait(3);
  EXPECT_EQ(CoinsLeft(), 0);
}

TEST_F(CollectingTest, CoinOnBlockedPieceDoesNotConnect) {
  Hold cage;
  PlayCoins({{3, 1}, {3, 2}, {3, 3}}, [&] {
    // Blocks the middle coin before the first stable board. The outer two are not neighbours, so
    // no link is left. The hold is kept outside the lambda so that it outlasts the preparation.
    cage = Hold(dynamic_cast<Match3BoardPiece*>(coins[1]->BoardPiece())->blocks, &listening);
  });
  EXPECT_TRUE(std::ranges::none_of(coins, [](auto& coin) { return coin->IsConnected(); }));
}

TEST_F(CollectingTest, CoinGroupIsCollectedOnceFromBottom) {
  PlayCoins({{3, 1}, {3, 2}, {4, 2}, {0, 0}}, [&] { collector->canConnectTiles = false; });
  int collected = 0;
  Places order;
  collector->OnTilesCollected.Subscribe(&listening, [&] { ++collected; });
  // Destroying the single coin makes the board change while collecting is off. The group must
  // stay, and this coin must not raise OnTilesCollected.
  coins[3]->ForceTileDestroy();
  WaitForStableBoard();
  Wait(2);
  // The comparison works because each coin reference still points to its tile while the event
  // runs.
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listening, [&](AbstractTile& tile) {
    for (std::size_t i = 0; i < 3; ++i)
      if (coins[i].Get() == &tile) order.push_back(Places{{3, 1}, {3, 2}, {4, 2}}[i]);
  });
  EXPECT_EQ(CoinsLeft(), 3);

  collector->canConnectTiles = true;
  WaitForStableBoard();
  Wait(3);
  EXPECT_EQ(collected, 1);
  // The lower row goes first, then the upper row from left to right.
  EXPECT_EQ(order, (Places{{4, 2}, {3, 1}, {3, 2}}));
}

TEST_F(CollectingTest, WonBoardOnlyWaitsForLeavingCoins) {
  for (const auto& [isLeaving, isLastBoard] :
       {std::pair{true, true}, std::pair{true, false}, std::pair{false, true}}) {
    SCOPED_TRACE(Format("leaving {}, last board {}", isLeaving, isLastBoard));
    PlayCoins({{3, 1}, {3, 2}, {3, 3}}, [&] { collector->canConnectTiles = false; });
    // The type needs its namespace here, since the Board method of the fixture hides it.
    if (!isLastBoard) level->loader->AddBoard(world.NewObject("Next").Add<qv::Board>());
    // Two steps with collecting turned on are enough to send the coins on their way before the
    // win.
    collector->canConnectTiles = isLeaving;
    Step(2);
    int coinsWhenDone = 0;
    Owner watching;
    Match3Logic::OnBoardDone.Subscribe(&watching, [&] { coinsWhenDone = CoinsLeft(); });
    logic->BoardWon();
    Wait(4);
    // Coins that were not leaving at the win must stay, even if collecting is allowed afterwards.
    collector->canConnectTiles = true;
    Wait(4);
    EXPECT_EQ(coinsWhenDone, isLeaving ? 0 : 3);
    EXPECT_EQ(CoinsLeft(), coinsWhenDone);
  }
}

// ---- Pipes ----

TEST_F(CollectingTest, EachLineOfPipesTriggersOneEffect) {
  const struct {
    const char* what;
    Places pipes;
    // A pipe where two lines cross belongs to one of them only. In the L, the row keeps all 4 and
    // the column of 3 is left with 2. In the T, the column keeps its 3 and the row of 4 is left
    // with 3.
    std::vector<int> effects;
  } CASES[]{{"three in a row", {{3, 1}, {3, 2}, {3, 3}}, {3}},
            {"six in a column", {{0, 3}, {1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}}, {6}},
            {"a square", {{2, 2}, {2, 3}, {3, 2}, {3, 3}}, {4}},
            {"an L", {{3, 1}, {3, 2}, {3, 3}, {3, 4}, {2, 1}, {1, 1}}, {2, 4}},
            {"a T on its side", {{3, 1}, {3, 2}, {3, 3}, {3, 4}, {2, 1}, {4, 1}}, {3, 3}}};
  for (const auto& each : CASES) {
    SCOPED_TRACE(each.what);
    std::vector<int> begun;
    int finished = 0;
    // Declared after the values that the handlers write to, so it is destroyed before them.
    Owner watching;
    PipeEffect::OnPipesMatch.Subscribe(
        &watching, [&](const auto& pipes) { begun.push_back(static_cast<int>(pipes.size())); });
    PipeEffect::OnPipeEffectFinished.Subscribe(&watching, [&](int pipes) { finished += pipes; });
    PlayWithoutGravity(StablePicture(7, 7),
                       [&](SceneObject& board) { PutAll<PipeTile>(board, each.pipes, "QVTile_Pipe"); });
    WaitForStableBoard();
    EXPECT_EQ(begun, each.effects);
    // All the cases include a pipe at (3, 3).
    EXPECT_EQ(Board().Tile(3, 3), nullptr);
    Wait(2.5f);
    // The sizes reported at the end must add up to the number of pipes, with none counted twice.
    EXPECT_EQ(finished, static_cast<int>(each.pipes.size()));
  }
}

}  // namespace qv
