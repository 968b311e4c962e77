#include "platform/program/Options.h"
#include "platform/program/TouchScript.h"
#include "platform/touch/Touch.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using TouchScriptTest = TestWorld;

TEST_F(TouchScriptTest, PlaysTheStepsOneAfterTheOther) {
  std::vector<std::string> seen;
  Touch& touch = world.Get<Touch>();
  Owner listener;
  touch.onTap.Subscribe(&listener, [&](const FingerRecord&) { seen.push_back("tap"); });
  touch.onDrag.Subscribe(&listener, [&](const FingerRecord&, DragPhase phase) {
    if (seen.empty() || seen.back() != "drag" || phase != DragPhase::GOES_ON) seen.push_back("drag");
  });
  auto script =
      TouchScript::Parse("# a player\nwait 0.5\ntap 10 20\n\ndrag 10 10 200 10 0.2\npicture a.png\n", "test");
  ASSERT_TRUE(script);
  int frames = 0;
  while (!script->IsOver() && ++frames < 100) {
    script->Run(world);
    Step();
  }
  Step(2);
  ASSERT_FALSE(seen.empty());
  EXPECT_EQ(seen.front(), "tap");
  EXPECT_EQ(seen.back(), "drag");
  EXPECT_NEAR(frames, 45, 5);
  EXPECT_EQ(script->TakePictures(), std::vector<std::string>{"a.png"});
}

TEST_F(TouchScriptTest, RefusesWhatIsNoStep) {
  ExpectError("player.txt, line 2");
  EXPECT_FALSE(TouchScript::Parse("wait 1\ntap here\n", "player.txt"));
}

TEST_F(TouchScriptTest, OptionsAreReadOrRefused) {
  auto options = Options::Read({"--headless", "--seed", "7", "--size", "300x400", "--level", "3"});
  ASSERT_TRUE(options);
  EXPECT_FALSE(options->window);
  EXPECT_EQ(options->seed, 7u);
  EXPECT_EQ(options->size, ivec2(300, 400));
  EXPECT_EQ(options->game.at("level"), "3");
  ExpectError("--frames wants N");
  EXPECT_FALSE(Options::Read({"--frames", "many"}));
  ExpectError("What is \"level\"");
  EXPECT_FALSE(Options::Read({"level"}));
}

}  // namespace
}  // namespace qv
