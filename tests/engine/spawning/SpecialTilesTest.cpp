/*
 * Checks two controllers that bring special tiles onto the board: one lets spawners deliver them
 * up to a limit, the other converts ordinary tiles already in place. Both are added and configured
 * in setup.eachEngine, which has to be set before Play creates the level. The tests then destroy
 * tiles or ask for a stable board, let play settle and count what is there.
 */
#include "engine/spawning/BasicSpawnerController.h"
#include "engine/spawning/SpecificTileInstantiatorController.h"
#include "engine/spawning/TileSpawnerController.h"
#include "support/PlayTest.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

class SpecialTilesTest : public PlayTest {
 protected:
  int CountOf(int type) { return static_cast<int>(Board().Data().GetAllTilesOfTypeInBoard(type).size()); }
};

}  // namespace

TEST_F(SpecialTilesTest, SpawnsNextTileOnceBelowBoardLimit) {
  std::vector<int> gone;
  setup.eachEngine = [&](SceneObject& engine) {
    auto& bombs = engine.Add<BasicSpawnerController>();
    bombs.spawnRule.ruleEntries.emplace_back(TileKind::COLOR_BOMB);
    bombs.maxTilesOnBoard = 1;
    bombs.ammountTilesToSpawn = 1;
    bombs.OnTargetTileDestroyed.Subscribe(&engine, [&](int type) { gone.push_back(type); });
  };
  Play("1s 2s 1s / C 4 3 / 1 2 1");
  Settle();
  auto& bombs = *root->Object().Find<BasicSpawnerController>();
  auto& spawner = *Board().Piece(0, 0)->Object().Find<TileSpawnerBehavior>();
  // The C drawn in the picture is counted, so the limit of one is reached from the start.
  EXPECT_EQ(bombs.GetSpawnedTilesCount(), 1);
  Board().Tile(1, 0)->Destroy();
  Settle();
  EXPECT_EQ(gone, std::vector{TileKind::COLOR_BOMB});
  EXPECT_FALSE(spawner.ContainsSpecialSpawnTileType(TileKind::COLOR_BOMB))
      << "the destroyed tile must still count towards the limit";
  // Destroying any further tile makes the controller look again. By now the bomb is gone, so the
  // spawner may accept a new one.
  Board().Tile(2, 2)->Destroy();
  Step();
  EXPECT_TRUE(spawner.ContainsSpecialSpawnTileType(TileKind::COLOR_BOMB));
  // The spawner now has a special rule for bombs, without which a queued one would be left
  // waiting. The queue gets its own copy of the rule, so the controller's rule is not shared.
  root->tileSpawnerController->AddCommonTileSpawnRule(std::make_shared<TileSpawnRule>(bombs.spawnRule), 1);
  Settle();
  EXPECT_EQ(bombs.GetSpawnedTilesCount(), 1);
  EXPECT_EQ(CountOf(TileKind::COLOR_BOMB), 1);
}

TEST_F(SpecialTilesTest, ConvertsOrdinaryTilesIntoMissingOnes) {
  setup.eachEngine = [](SceneObject& engine) {
    auto& maker = engine.Add<SpecificTileInstantiatorController>();
    maker.tileTypesToCount = {TileKind::BOMB};
    // Equal limits remove the random choice: exactly two bombs are wanted, although the board can
    // take one.
    maker.minTilesToSpawnRange = maker.maxTilesToSpawnRange = 2;
    maker.tilesToSpawn = {
        {TileKind::BOMB, 4, 0, 2, 1, 9}, {TileKind::BOMB, 4, 1, 0, 1, 1}, {TileKind::BOMB, 4, 0, 0, 1, 1}};
    // Called last, after the fields above have been filled in.
    maker.InitComponent();
  };
  Play("1 2 1 / M M 3");
  Settle();
  EXPECT_EQ(CountOf(TileKind::BOMB), 1) << "the second range has no ordinary tile to replace";
  // Ordinary tiles have type 0, so a sum of 0 shows that these two were not converted.
  EXPECT_EQ(Board().Tile(0, 0)->tileType + Board().Tile(0, 1)->tileType, 0);
  logic->AskForStableBoard();
  Settle();
  EXPECT_EQ(CountOf(TileKind::BOMB), 1) << "no tile must be created while one is left";
}

}  // namespace qv
