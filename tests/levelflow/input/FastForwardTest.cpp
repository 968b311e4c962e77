/*
 * Checks that a held finger doubles the clock's time scale during the free fall after a win and
 * has no effect in normal play. The test raises the win event by hand, waits for the free fall and
 * then presses, releases and presses again.
 */
#include "board/goals/AbstractLoseCondition.h"
#include "platform/touch/Touch.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {
namespace {

class FastForwardTest : public LevelTest {};

TEST_F(FastForwardTest, TouchSpeedsUpOnlyTheFreeFall) {
  Choose("Drennos", 1);
  LevelPlayer player(world);
  ASSERT_TRUE(player.WaitForTurn());
  const float& speed = world.clock.timeScale;
  const auto touch = [&](Touch::Action action) {
    world.Get<Touch>().Feed(action, {5, 5}, 0);
    for (int frame = 0; frame < 70; ++frame) player.Step();
  };
  touch(Touch::Action::DOWN);
  EXPECT_EQ(speed, 1);
  touch(Touch::Action::UP);

  bool isFreeFall = false;
  Owner listening;
  Match3Logic::OnFreeFall.Subscribe(&listening, [&] { isFreeFall = true; });
  Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(30);  // makes the free fall long enough
  Match3Manager::Instance()->WinConditions()->RaiseOnWinChecked();
  ASSERT_TRUE(StepUntil([&] { return isFreeFall; }));
  touch(Touch::Action::DOWN);
  EXPECT_EQ(speed, 2);
  touch(Touch::Action::UP);
  EXPECT_EQ(speed, 1);
  // The finger stays down from here on, so the final drop back to 1 comes from the end of the
  // level and not from a release.
  touch(Touch::Action::DOWN);
  while (player.ending == LevelPlayer::PLAYING) player.Step();
  EXPECT_EQ(speed, 2);
  for (int frame = 0; frame < 70; ++frame) player.Step();
  EXPECT_EQ(speed, 1);
}

}  // namespace
}  // namespace qv
