/*
 * Destroys the QVLevelLoader whenever a scene has loaded, then checks that the remaining scene
 * still sets up a board of 20 tiles which can be played until it is won.
 */
#include "levelflow/loading/QVLevelLoader.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

using BasicLoaderTest = LevelTest;

TEST_F(BasicLoaderTest, PlaysExampleBoardWithoutLevelLoader) {
  Owner listener;
  world.onSceneLoaded.Subscribe(&listener, [this](Scene&, LoadMode) {
    if (auto* loader = world.Find<QVLevelLoader>()) loader->DestroyNow();
  });
  LevelPlayer player(world, 1 / 20.0f);
  ASSERT_TRUE(player.WaitForTurn()) << world.Describe();
  EXPECT_EQ(player.Board().GetAllTilesInBoard().size(), 20u);
  EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON);
  EXPECT_GT(player.movesMade, 0);
}

}  // namespace qv
