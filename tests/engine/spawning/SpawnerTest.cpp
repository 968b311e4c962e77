/*
 * Checks what spawners put on the board, in which order, and how their tiles enter. ShowWithRules
 * gives the spawners one rule per colour, and the settled board then shows the spawn order from
 * bottom to top, since the first tile falls furthest. Special tiles wait in the shared queue until
 * a spawner that accepts them takes one. The last tests look at colour choice alone, with repeated
 * draws because the results are random.
 */
#include "engine/spawning/ProbabilisticSpawnController.h"
#include "engine/spawning/SpawnerQueue.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "engine/spawning/TileSpawnerController.h"
#include "support/FallTest.h"

namespace qv {

namespace {

class SpawnerTest : public FallTest {
 protected:
  // The queue exists before any board is shown, so the spawners of a new board can be found
  // through it.
  SpawnerTest() { queue = world.NewObject("Queue").Add<TileSpawnerController>(); }

  static std::shared_ptr<TileSpawnRule> Rule(int type, int color = 1) {
    auto rule = std::make_shared<TileSpawnRule>();
    rule->ruleEntries.emplace_back(type, ColorSelectionMethod::ColorBased,
                                   static_cast<GenericColorType>(color - 1), false);
    return rule;
  }

  // Shows a board whose spawners have one rule for each of these colours.
  void ShowWithRules(const std::string& picture, std::vector<int> firstTime, std::vector<int> normal) {
    TextBoard::Setup setup;
    // The lists are captured by value, and Rule makes new objects on each call, so spawners never
    // share a rule or its count of executions.
    setup.eachSpawner = [=](SceneObject& piece) {
      auto& spawner = piece.Add<TileSpawnerBehavior>();
      for (int color : firstTime) spawner.firstTimeSpawnRules.push_back(Rule(0, color));
      for (int color : normal) spawner.tileSpawnRules.push_back(Rule(0, color));
    };
    Show(picture, setup);
  }
  // Takes the first spawner in the tree, so the board must have at least one.
  TileSpawnerBehavior& Spawner() { return *board->Root().Object().FindInTree<TileSpawnerBehavior>(); }

  Ref<TileSpawnerController> queue;
};

}  // namespace

TEST_F(SpawnerTest, AppliesFirstTimeRulesOnceThenCyclesOthers) {
  ShowWithRules("_s / _ / _ / _ / _ / _ / _", {5, 4}, {1, 2, 3});
  int landed = 0;
  TileGravityController::OnTileLandedOnFirstPiece.Subscribe(
      queue.Get(), [&](AbstractBoardPiece&, AbstractTile&) { ++landed; });
  // Spawned in the order 5, 4, 1, 2, 3, 1, 2. Read from the top, that is 2, 1, 3, 2, 1, 4, 5.
  EXPECT_EQ(Settled(), BoardText("2s / 1 / 3 / 2 / 1 / 4 / 5"));
  EXPECT_EQ(landed, 7);
  EXPECT_EQ(queue->SpawnersOnBoard(), std::vector{&Spawner()});
}

TEST_F(SpawnerTest, SkipsExhaustedRule) {
  ShowWithRules("_s / _ / _ / _ / _", {}, {1, 2, 3});
  // The second rule may run once, so the spawn order is 1, 2, 3, 1, 3 instead of returning to 2.
  Spawner().tileSpawnRules[1]->numberOfExecutions = 1;
  EXPECT_EQ(Settled(), BoardText("3s / 1 / 3 / 2 / 1"));
}

TEST_F(SpawnerTest, KeepsRulesWhilePlayIsStopped) {
  engine.isPlayRunning = false;
  ShowWithRules("_s / _", {5, 4}, {1});
  EXPECT_EQ(Settled(), BoardText("_s / _"));
  engine.isPlayRunning = true;
  // Both first-time colours still arrive, so no rule was used up while play was stopped.
  EXPECT_EQ(Settled(), BoardText("4s / 5"));
}

TEST_F(SpawnerTest, AlternatesQueuedSpecialTilesWithOrdinaryOnes) {
  constexpr int BOMB = 1;
  // The right column lies under a gap and is filled from the side, which gives one spawner enough
  // tiles to make.
  ShowWithRules("_s # / _ _ / _ _ / _ _ / _ _", {}, {3});
  const auto bombs = Rule(BOMB, 2);
  queue->AddCommonTileSpawnRule(bombs, 3);
  Step(30);
  EXPECT_EQ(queue->GetCommonTileSpawnRuleCount(*bombs), 3)
      << "a spawner without a rule for bombs must leave them in the queue";
  Spawner().AddSpecialSpawnRule(*bombs);
  Spawner().AddSpecialSpawnRule(*bombs);
  // Adding the same special rule twice must not store it twice.
  EXPECT_EQ(Spawner().specialSpawnRule.ruleEntries.size(), 1u);
  std::string spawned;
  TileSpawnerBehavior::OnSpawnedTile.Subscribe(
      &board->Root(), [&](AbstractTile& tile) { spawned += tile.tileType ? "B" : "-"; });
  Settled();
  // Bombs are waiting the whole time, yet an ordinary tile comes between them.
  EXPECT_EQ(spawned.substr(0, 6), "B-B-B-");
  EXPECT_EQ(queue->GetFirstTileSpawnRule(), nullptr);
}

TEST_F(SpawnerTest, NewTilesStayMaskedUntilTheyArrive) {
  for (auto down : {TileGravityDirection::Bottom, TileGravityDirection::Top, TileGravityDirection::Left,
                    TileGravityDirection::Right}) {
    Show("_s", down);
    Step();
    ASSERT_TRUE(Spawner().IsSpawning());
    // A tile on its way in has reserved the piece but is not yet its tile, so it can be reached
    // only through the reservation.
    const AbstractTile& tile = *board->Piece(0, 0)->ReservedByTile();
    while (tile.isBehindMaskSpawner) {
      // The distance ignores z, because a masked tile lies at depth 3 and drops to 0 on arrival.
      EXPECT_GT(glm::distance(vec2(tile.Place().LocalPosition()), vec2(0, 0)), 0.05f);
      EXPECT_EQ(tile.Place().LocalPosition().z, 3);
      Step();
    }
    EXPECT_EQ(Settled(), BoardText("1s"));
    EXPECT_EQ(tile.Place().LocalPosition(), vec3(0, 0, 0));
    EXPECT_FALSE(Spawner().IsSpawning());
  }
}

TEST_F(SpawnerTest, ReplacesTileDestroyedWhileEntering) {
  ShowWithRules("_s", {5, 4}, {1});
  Step(3);
  board->Piece(0, 0)->ReservedByTile()->Destroy();
  // The destroyed 5 had used up its first-time rule, so the replacement comes from the next one.
  EXPECT_EQ(Settled(), BoardText("4s"));
}

TEST_F(SpawnerTest, SpawnsOnlyRandomTilesAfterWin) {
  ShowWithRules("5s", {5, 4}, {3});
  Match3Logic::OnWinGame();
  Remove(0, 0);
  // Colour 1 appears in neither list, so the tile cannot have come from the spawner's rules.
  EXPECT_EQ(Settled(), BoardText("1s"));
}

TEST_F(SpawnerTest, QueueReleasesTilesOneByOne) {
  Show("_ / _ / _");
  auto& waiting = board->Piece(0, 0)->Object().Add<SpawnerQueue>();
  for (int color : {4, 3, 2, 1}) {
    AbstractTile* tile = board->Builder().SpawnSpecificTile(0, color);
    // The tiles start one place before the entry piece, so they move in as if they came from a
    // spawner.
    tile->Place().SetLocalPosition(board->Piece(0, 0)->Upstream());
    waiting.spawnQueue.push_back(tile);
  }
  int released = 0;
  waiting.OnEndTileProcessed.Subscribe(queue.Get(), [&](AbstractTile&) { ++released; });
  TileGravityController::OnTileLandedOnFirstPiece.Subscribe(
      queue.Get(), [](AbstractBoardPiece&, AbstractTile&) {
        ADD_FAILURE() << "only tiles from a spawner must raise this event";
      });
  waiting.InitProcess(0.1f);
  StepSeconds(2);
  EXPECT_EQ(released, 3);
  // The queue is emptied from the back: 1 enters first and falls to the bottom, and 4 is left
  // over.
  EXPECT_EQ(board->Text(), BoardText("3 / 2 / 1"));
  EXPECT_EQ(waiting.spawnQueue.size(), 1u) << "the last tile must wait for a free piece";
  Remove(2, 0);
  EXPECT_EQ(Settled(), BoardText("4 / 3 / 2"));
}

// ---- Colours ----

TEST_F(SpawnerTest, RulesChooseOtherColorsAndRecordSpawns) {
  TextBoard::Setup setup;
  setup.colors = 3;
  Show("1", setup);
  const auto [first, second, third] =
      std::tuple(RuleEntry::genericColors[0], RuleEntry::genericColors[1], RuleEntry::genericColors[2]);
  // Repeated because the choice is random; a single draw could hit the right colour by luck.
  for (int draw = 0; draw < 10; ++draw)
    EXPECT_EQ(TileSpawnRule::GetRandomTileColorDifferentFrom({first, third}), second);
  // With every colour excluded the result is 0, which is no tile colour.
  EXPECT_EQ(TileSpawnRule::GetRandomTileColorDifferentFrom({first, second, third}), 0);

  const auto rule = Rule(1, 4);
  // The rule keeps its record of the last spawn even though the tile is removed immediately.
  rule->SpawnNewTile(false)->RemoveAtOnce();
  EXPECT_EQ(std::pair(rule->spawnedType, rule->spawnedColor), std::pair(1, 4));
  EXPECT_TRUE(rule->spawnedEntry->IsTrigger());
  EXPECT_EQ(rule->CompareRuleEntries({RuleEntry(1), RuleEntry(0), Rule(1, 5)->ruleEntries[0]}).size(), 1u)
      << "only entries of the same type with a random or the same colour match";
}

TEST_F(SpawnerTest, SpawnsRareColorsMoreOften) {
  auto& colors = world.NewObject("Colours").Add<ProbabilisticSpawnController>();
  colors.InitComponent();
  TextBoard::Setup setup;
  setup.colors = 2;
  Show("1 1 1 1 1 / 1 2 2 2 2 / B1 B1 _ _ _", setup);
  // Five 1s in the top row and one in the second make 6. The two B1 tiles are not counted, which
  // also keeps the total at 10.
  EXPECT_EQ(colors.NumTilesOfColor(1), 6);
  EXPECT_EQ(colors.TileTotalCount(), 10);
  // A slot counts from 0, while NumTilesOfColor takes colours from 1. Over 2000 draws the standard
  // deviation is about 0.011, so a tolerance of 0.04 rarely fails by chance.
  auto share = [&](int slot) {
    int count = 0;
    for (int i = 0; i < 2000; ++i) count += colors.GetRandomTileColor() == slot;
    return static_cast<float>(count) / 2000;
  };
  // A colour is weighted by the share it does not have: 1 - 6/10 = 0.4 for the first and 1 - 4/10
  // = 0.6 for the second.
  EXPECT_NEAR(share(0), 0.4f, 0.04f);
  EXPECT_NEAR(share(1), 0.6f, 0.04f);

  // During free fall a third colour is added after a while, but never a fourth.
  board->Builder().maxNumFreeFallBoardColors = 3;
  Match3Logic::OnFreeFall();
  EXPECT_EQ(share(2), 0);
  StepSeconds(2.1f);
  // The new colour has no tiles and so weighs 1, next to 0.4 and 0.6: 1 / 2 = 0.5.
  EXPECT_NEAR(share(2), 0.5f, 0.04f);
  StepSeconds(4);
  EXPECT_EQ(share(3), 0);
  EXPECT_EQ(colors.MaxFreeFallColors(), 3);
  Match3Logic::OnFreeFallFinished();
  EXPECT_EQ(share(2), 0);
}

}  // namespace qv
