/*
 * Plays small text scripts that wait, tap, drag and press buttons, and checks their effect on the
 * world and the reports of their failures. The fixture advances script and world together, one
 * frame at a time, and a callback can change the scene before each frame. The number of frames
 * used remains readable afterwards, which lets tests check durations. The last test covers the
 * parsing of command line options.
 */
#include <gmock/gmock.h>

#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "platform/interface/Pointers.h"
#include "platform/program/Options.h"
#include "platform/program/TouchScript.h"
#include "platform/touch/Touch.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using ::testing::HasSubstr;

class TouchScriptTest : public TestWorld {
 protected:
  // Plays a script and returns the report of its failure, or an empty text. The callback runs before each
  // frame.
  std::string Play(
      const std::string& text, const std::function<void(int frame)>& beforeFrame = [](int) {},
      int start = 1) {
    TouchScript script(world);
    EXPECT_TRUE(script.Parse(text, "player.txt", start));
    for (frames = 0; !script.IsOver(); ++frames) {
      beforeFrame(frames);
      // The script acts before the step, so the world sees its touches in the same frame.
      script.Run();
      Step();
    }
    // Finish is asked only once the script is over. It gives no value on success, which becomes
    // the empty text.
    return script.Finish().value_or("");
  }

  SceneObject& AddImage(const std::string& name, SceneObject& parent, vec2 at) {
    SceneObject& object = world.NewObject(name, &parent);
    object.MakeRect().SetAnchoredPosition(at);
    object.Add<Image>();
    return object;
  }

  int frames = 0;
};

TEST_F(TouchScriptTest, PlaysStepsInOrder) {
  std::vector<std::string> seen;
  Touch& touch = world.Get<Touch>();
  Owner listener;
  touch.onTap.Subscribe(&listener, [&](const FingerRecord&) { seen.push_back("tap"); });
  touch.onDrag.Subscribe(&listener, [&](const FingerRecord&, DragPhase phase) {
    if (phase == DragPhase::ENDS) seen.push_back("drag");
  });
  EXPECT_EQ(Play("# a player\nwait 0.5\ntap 10 20\n\ndrag 10 10 200 10 0.2\n"), "");
  EXPECT_THAT(seen, ::testing::ElementsAre("tap", "drag"));
  // Waiting takes 30 frames and dragging 12 at 60 frames per second. The tolerance leaves room for
  // the tap.
  EXPECT_NEAR(frames, 45, 5);

  const UtcTime before = world.Get<Calendar>().Now();
  // Playing from the second start must leave out the first part, so the clock advances by 90
  // minutes and not by 95. Rounding removes the time of the frames themselves.
  EXPECT_EQ(Play(
                "start\nskip 5\nstart --mute\nskip 90\n", [](int) {}, 2),
            "");
  EXPECT_EQ(std::chrono::round<std::chrono::minutes>(world.Get<Calendar>().Now() - before).count(), 90);
}

TEST_F(TouchScriptTest, PressesOnlyReachableButtons) {
  Pointers& pointers = world.Get<Pointers>();
  SceneObject& canvas = world.NewObject("Shop");
  canvas.MakeRect();
  canvas.Add<Canvas>();
  Button& button = AddImage("Buy", canvas, {120, -200}).Add<Button>();
  SceneObject& caption = world.NewObject("Caption", &button.Object());
  caption.MakeRect();
  // The script finds the button by this caption, regardless of upper and lower case, although the
  // object is called "Buy".
  caption.Add<Label>().text = "TEN GEMS";
  // Has the same position as the button and is added later, so it lies on top and catches the
  // touches.
  SceneObject& cover = AddImage("Cover", canvas, {120, -200});
  int clicks = 0;
  Owner listener;
  button.onClick.Subscribe(&listener, [&] { ++clicks; });

  EXPECT_EQ(Play("press Shop/Ten gems",
                 [&](int frame) {
                   // Up to frame 9 the cover is in the way, from 10 to 19 the button is not
                   // interactable, and from 20 to 29 the pointers are disabled. The press begun
                   // after that is interrupted in frame 32 and has to be repeated, yet only one
                   // click may result.
                   cover.SetActive(frame < 10);
                   button.interactable = frame < 10 || frame >= 20;
                   // The pointers are disabled again while the finger is down.
                   pointers.SetEnabled(frame < 20 || (frame >= 30 && frame != 32));
                 }),
            "");
  EXPECT_EQ(clicks, 1);
  EXPECT_GT(frames, 33);
  // The first steps succeed because the cover is inactive by now. Nothing called Hub exists, so
  // the fourth line runs out of patience.
  EXPECT_THAT(Play("patience 1\nawait Buy\ngone Cover\npress Hub/Buy"),
              HasSubstr("line 4, \"press Hub/Buy\": timed out"));
}

TEST_F(TouchScriptTest, FailureReportsLineAndScene) {
  world.NewObject("Lamp");
  const std::string report = Play("patience 2\n\nawait Moon");
  // Empty lines count, so that the number matches the file.
  EXPECT_THAT(report, HasSubstr("player.txt, line 3"));
  EXPECT_THAT(report, HasSubstr("Lamp"));
  // A patience of 2 seconds is 120 frames.
  EXPECT_NEAR(frames, 120, 3);

  ExpectError("burnt out");
  auto burn = [](int frame) {
    if (frame == 5) LogError("The lamp has burnt out");
  };
  EXPECT_THAT(Play("wait 1", burn), HasSubstr("line 1, \"wait 1\": an error was logged"));
  // A step that names part of the message allows the error, which would otherwise end the script
  // as a failure.
  EXPECT_EQ(Play("error burnt\nwait 1", burn), "");
  // The reverse case: an announced error that never appears is a failure too.
  EXPECT_THAT(Play("error burnt"), HasSubstr("was not logged"));
}

TEST_F(TouchScriptTest, RejectsInvalidSteps) {
  ExpectError("player.txt, line 2");
  for (const std::string line : {"tap here", "jump", "press", "wait 1 2", "resize 10"})
    EXPECT_FALSE(TouchScript(world).Parse("wait 1\n" + line, "player.txt")) << line;
  ExpectError("/: cannot read the script");
  EXPECT_FALSE(TouchScript(world).Read("/", 1)) << "a folder is not a script";
}

TEST_F(TouchScriptTest, ParsesOrRejectsOptions) {
  std::string level;
  // Options of the game itself are passed as a list. The comma expression stores the text and then
  // returns true to accept it.
  const std::vector<Options::Argument> own{
      {"--level", "NAME", "", [&](Options&, const std::string& text) { return level = text, true; }}};
  auto options = Options::Read({"--headless", "--seed", "7", "--size", "300x400", "--level", "3"}, own);
  ASSERT_TRUE(options);
  EXPECT_FALSE(options->window);
  EXPECT_EQ(options->seed, 7u);
  EXPECT_EQ(options->size, ivec2(300, 400));
  EXPECT_EQ(level, "3");
  ExpectError("--frames: expected N");
  EXPECT_FALSE(Options::Read({"--frames", "many"}));
  EXPECT_FALSE(Options::Read({"--frames"}));
  ExpectError("--home: expected FOLDER, got \"--headless\"");
  // The next option must not be swallowed as the value of the one before.
  EXPECT_FALSE(Options::Read({"--home", "--headless"}));
  ExpectError("--frame-time: expected SECONDS, got \"inf\"");
  // Infinity can be read as a number but is no usable duration.
  EXPECT_FALSE(Options::Read({"--frame-time", "inf"}));
  ExpectError("Unknown option \"--levle\"");
  EXPECT_FALSE(Options::Read({"--levle", "3"}, own));
}

}  // namespace
}  // namespace qv
