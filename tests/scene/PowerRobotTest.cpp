
/*
 * Follows a robot that leaves its place, comes back from the other side behind the board, and
 * interrupts its flight to charge. Positions are compared in viewport coordinates of the
 * foreground camera, so they don't depend on the world's scale.
 */
#include "characters/creatures/TileValueIncrementerBehaviour.h"
#include "scene/actors/ThuddoBrivoAnimationBehaviour.h"
#include "scene/props/Looks.h"
#include "support/SceneTest.h"

namespace qv {

namespace {

using PowerRobotTest = SceneTest;

TEST_F(PowerRobotTest, LeavesReturnsAndStopsToCharge) {
  Open("Vellumor", 17);
  auto& robot = *world.Find<ThuddoBrivoAnimationBehaviour>();
  const auto across = [&] {
    return Layout().foregroundCamera->WorldToViewport(robot.graphicReference->Place().Position()).x;
  };
  StepSeconds(3);
  ASSERT_TRUE(robot.IsCloseToDestination());
  const float home = across();

  robot.ChangeStateToMoving();
  StepSeconds(1);
  EXPECT_GT(across(), home + 0.05f);
  robot.visibilityBroadcaster->WhenHidden();
  StepSeconds(2.15f);
  EXPECT_LT(across(), 0);
  EXPECT_EQ(LayerNames::Render().Name(robot.myAnimator->Object().layer), "Foreground")
      << "the robot must pass behind the board";

  // Raised while the robot is still left of the view, so it must halt there and finish the journey
  // after charging.
  TileValueIncrementerBehaviour::OnIncrementStart(*robot.tileValueIncrementer);
  const float stopped = across();
  StepSeconds(0.3f);
  EXPECT_EQ(robot.myAnimator->State(), "Charge");
  EXPECT_FLOAT_EQ(across(), stopped);
  StepSeconds(12);
  EXPECT_TRUE(robot.IsCloseToDestination());
  EXPECT_EQ(robot.myAnimator->State(), "Idle");
}

}  // namespace

}  // namespace qv
