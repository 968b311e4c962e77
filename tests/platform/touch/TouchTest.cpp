/*
 * Checks how presses, moves and releases become events such as taps, drags, swipes and pinches,
 * and which object lies under a finger. Tests pass input to Touch::Feed, or as SDL events to the
 * screen, and then call NextEvents, which runs a frame and returns what the subscribed listener
 * has noted, for example "down 0, up 0, tap 0". The number is that of the finger. Input given
 * between two calls belongs to the same frame, so its grouping matters.
 */
#include <SDL.h>

#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "platform/screen/Screen.h"
#include "platform/touch/Box.h"
#include "platform/touch/Touch.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

// The fixture of tests for touches. The screen has 100 by 100 pixels and shows 10 by 10 units, with a tile in
// the centre.
class TouchTest : public TestWorld {
 protected:
  TouchTest() {
    screen.SetSize({100, 100});
    camera.orthographic = true;
    camera.Object().Place().SetPosition({0, 0, -10});
    touch.cameras = {camera};
    // Makes a listener that notes `what` and the number of the finger. It keeps only the pointer
    // to the text, so it must be given texts that last, such as literals.
    auto record = [this](const char* what) {
      return [this, what](const FingerRecord& finger) {
        events += (events.empty() ? "" : ", ") + std::string(what) + " " + std::to_string(finger->number);
      };
    };
    touch.onDown.Subscribe(&listener, record("down"));
    touch.onMove.Subscribe(&listener, record("move"));
    touch.onRest.Subscribe(&listener, record("rest"));
    touch.onUp.Subscribe(&listener, record("up"));
    touch.onHover.Subscribe(&listener, record("hover"));
    touch.onTap.Subscribe(&listener, record("tap"));
    touch.onSwipe.Subscribe(&listener, record("swipe"));
    touch.onDrag.Subscribe(&listener, [record](const FingerRecord& finger, DragPhase phase) {
      // The phase serves as an index, so these texts must stay in the order of DragPhase.
      static constexpr const char* PHASES[] = {"drag begins", "drag", "drag ends"};
      record(PHASES[static_cast<int>(phase)])(finger);
    });
    touch.onPinch.Subscribe(&listener, [this](const Pinch& pinch) { pinched += pinch.step; });
  }

  // The main screen is shared with other tests, so its size must be put back.
  ~TouchTest() override { screen.SetSize(usualSize); }

  // Runs one frame and hands over the events noted since the last call, leaving the list empty for
  // the next.
  std::string NextEvents() {
    Step();
    return std::exchange(events, {});
  }

  using Action = Touch::Action;
  Screen& screen = Screen::Main();
  // Read before the body of the constructor changes the size; the destructor needs the old value.
  ivec2 usualSize = screen.Size();
  Camera& camera = world.NewObject("Camera").Add<Camera>();
  SceneObject& tile = world.NewObject("Tile").Add<Box>().Object();
  Touch& touch = world.Get<Touch>();
  Owner listener;
  std::string events;
  float pinched = 0;
};

}  // namespace

TEST_F(TouchTest, FollowsFingerFromPressToRelease) {
  FingerRecord kept;
  // A second subscription of the same listener adds to the first one, so "down" is still noted.
  // The kept record follows the finger through the later frames.
  touch.onDown.Subscribe(&listener, [&](const FingerRecord& finger) { kept = finger; });
  touch.Feed(Action::MOVE, {30, 50});
  EXPECT_EQ(NextEvents(), "hover 0");
  touch.Feed(Action::DOWN, {50, 50});
  EXPECT_EQ(NextEvents(), "down 0");
  EXPECT_EQ(kept->object, &tile);
  EXPECT_EQ(NextEvents(), "rest 0");
  touch.Feed(Action::MOVE, {60, 50});
  // Both moves merge into one event whose step covers the whole frame, from 50 to 70. The finger
  // has then left the tile, but startObject still names it.
  touch.Feed(Action::MOVE, {70, 50});
  EXPECT_EQ(NextEvents(), "move 0, drag begins 0") << "only one move event per frame is expected";
  EXPECT_EQ(kept->step, vec2(20, 0));
  EXPECT_FALSE(kept->object);
  EXPECT_EQ(kept->startObject, &tile);
  EXPECT_EQ(NextEvents(), "rest 0");
  // A release at a new position gives no move event, but it counts for the displacement: 80 - 50 =
  // 30.
  touch.Feed(Action::UP, {80, 50});
  EXPECT_EQ(NextEvents(), "up 0, drag ends 0, swipe 0");
  EXPECT_EQ(NextEvents(), "");
  EXPECT_EQ(kept->Displacement(), vec2(30, 0)) << "the record must stay valid after the finger was lifted";
  EXPECT_FALSE(kept->isDown);
  EXPECT_EQ(touch.PointerPosition(), vec2(80, 50));
}

TEST_F(TouchTest, TapRequiresFingerToStayInPlace) {
  touch.Feed(Action::DOWN, {50, 50});
  touch.Feed(Action::UP, {51, 50});
  EXPECT_EQ(NextEvents(), "down 0, up 0, tap 0") << "taps within a single frame must be detected";
  touch.Feed(Action::DOWN, {50, 50});
  touch.Feed(Action::UP, {90, 50});
  EXPECT_EQ(NextEvents(), "down 0, up 0, drag begins 0, drag ends 0, swipe 0");
  // No finger is down any more, so this release has no effect.
  touch.Feed(Action::UP, {90, 50});
  EXPECT_EQ(NextEvents(), "");

  // On a narrow screen, buttons are smaller, so the finger may move less during a tap.
  screen.SetSize({400, 1600});
  touch.Feed(Action::DOWN, {50, 50});
  touch.Feed(Action::UP, {50, 65});
  EXPECT_EQ(NextEvents(), "down 0, up 0, drag begins 0, drag ends 0, swipe 0");
}

TEST_F(TouchTest, IgnoresSecondClickOfDoubleClickOnInterface) {
  SceneObject* front = nullptr;
  // Reads `front` at each call, so the test can open, swap or close a window by assigning the
  // variable.
  touch.interfaceAt = [&](vec2) { return front; };
  // Waits, clicks on the centre and tells whether the click caused any event. An ignored click
  // must suppress its release as well as its press.
  const auto clickAfter = [&](float seconds) {
    StepSeconds(seconds);
    touch.Feed(Action::DOWN, {50, 50});
    touch.Feed(Action::UP, {50, 50});
    return !NextEvents().empty();
  };
  SceneObject& window = world.NewObject("Window");
  window.MakeRect();

  // The order of the two calls matters, since each one continues from the time of the click
  // before.
  EXPECT_TRUE(clickAfter(1) && clickAfter(0.1f)) << "the board must accept both clicks of a double click";
  tile.SetActive(false);
  EXPECT_TRUE(clickAfter(0.1f)) << "the same applies where a tile has been removed";
  front = &window;
  EXPECT_FALSE(clickAfter(0.3f)) << "the second click must not reach a window that has just opened";
  // The wait counts from the last accepted click, so 0.3 + 0.3 seconds are enough. The quick click
  // after it passes too, because the window is the same as before.
  EXPECT_TRUE(clickAfter(0.3f) && clickAfter(0.1f));
  // A button that was clicked makes the next quick click count as a second one, even though the
  // window has not changed.
  window.Add<Button>().Click();
  EXPECT_FALSE(clickAfter(0.1f)) << "the second click could stop a map that the button has set in motion";
  window.DestroyNow();
  front = nullptr;
  // Closing the window does not end the wait: only about 0.1 + 0.25 = 0.35 seconds have passed
  // since the last accepted click.
  EXPECT_FALSE(clickAfter(0.25f));
  EXPECT_TRUE(clickAfter(0.3f));
  front = &world.NewObject("Window behind");
  front->MakeRect();
  EXPECT_FALSE(clickAfter(0.38f));
  // About 0.38 + 0.05 = 0.43 seconds after the last accepted click, this one counts. If ignored
  // clicks restarted the wait, it would be lost.
  EXPECT_TRUE(clickAfter(0.05f)) << "players must be able to close several windows quickly";
}

TEST_F(TouchTest, TwoFingersPinch) {
  touch.Feed(Action::DOWN, {40, 50}, 0);
  touch.Feed(Action::DOWN, {60, 50}, 1);
  EXPECT_EQ(NextEvents(), "down 0, down 1");
  touch.Feed(Action::MOVE, {80, 50}, 1);
  EXPECT_EQ(NextEvents(), "rest 0, move 1, drag begins 1");
  // The distance between the fingers grows from 20 to 40 pixels, and the pinch reports the
  // difference.
  EXPECT_EQ(pinched, 20);
  EXPECT_EQ(touch.Fingers().size(), 2u);
}

TEST_F(TouchTest, FindsObjectsThroughCamerasInOrder) {
  SceneObject& pin = world.NewObject("Pin").Add<Box>().Object();
  pin.layer = 5;
  Camera& other = world.NewObject("Map camera").Add<Camera>();
  other.orthographic = true;
  other.layers = 1u << 5;
  other.Object().Place().SetPosition({0, 0, -5});
  EXPECT_EQ(touch.ObjectAt({50, 50}), &tile) << "the older object must be found if the distances are equal";
  // The first camera that finds an object wins. This one shows only layer 5 and thus finds the
  // pin, never the tile.
  touch.cameras = {other, camera};
  EXPECT_EQ(touch.ObjectAt({50, 50}), &pin);
  touch.ignoredLayers = 1u << 5;
  EXPECT_EQ(touch.ObjectAt({50, 50}), &tile);
  touch.ignoredLayers = 0;
  // The destroyed camera is still listed in touch.cameras, and the search must pass over it.
  other.Object().DestroyNow();
  EXPECT_EQ(touch.ObjectAt({50, 50}), &tile);
  EXPECT_EQ(touch.ObjectAt({70, 50}), nullptr);
  SceneObject& button = world.NewObject("Button");
  // The interface is asked before the cameras; where it returns null, as at 47, the search goes on
  // in the scene.
  touch.interfaceAt = [&](vec2 pixel) { return pixel.x > 48 ? &button : nullptr; };
  EXPECT_EQ(touch.ObjectAt({50, 50}), &button) << "the interface must cover the scene";
  EXPECT_EQ(touch.ObjectAt({47, 50}), &tile);
}

TEST_F(TouchTest, HandlesSystemEvents) {
  auto send = [](SDL_Event event) { Screen::Main().onSystemEvent(event); };
  SDL_Event event{};
  event.type = SDL_MOUSEBUTTONDOWN;
  event.button.button = SDL_BUTTON_LEFT;
  // SDL counts y from the upper edge, so 20 becomes 100 - 20 = 80.
  event.button.x = 10, event.button.y = 20;
  send(event);
  EXPECT_EQ(NextEvents(), "down 0");
  EXPECT_EQ(touch.PointerPosition(), vec2(10, 80)) << "the y coordinate must start at the lower edge";
  event.type = SDL_MOUSEBUTTONUP;
  send(event);
  EXPECT_EQ(NextEvents(), "up 0, tap 0");

  event = {};
  event.type = SDL_FINGERDOWN;
  // SDL gives finger positions as fractions of the window: x is 0.25 * 100 = 25, and y, turned
  // over, is 75.
  event.tfinger.x = 0.25f, event.tfinger.y = 0.25f;
  // The system's ids may be any numbers; events number the fingers from 0 in the order in which
  // they come down.
  for (long long finger : {4711, 4712}) {
    event.tfinger.fingerId = finger;
    send(event);
  }
  EXPECT_EQ(NextEvents(), "down 0, down 1");
  EXPECT_EQ(touch.PointerPosition(), vec2(25, 75));

  // The system stops reporting fingers when the window loses the focus.
  event.type = SDL_FINGERMOTION;
  // The event still carries the id 4712 from the loop, so the second finger moves and the first
  // one rests.
  event.tfinger.y = 0.75f;
  send(event);
  EXPECT_EQ(NextEvents(), "rest 0, move 1, drag begins 1");
  event = {};
  event.type = SDL_WINDOWEVENT;
  event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  send(event);
  // Losing the focus lifts both fingers and ends the drag, but it must not count as a tap or a
  // swipe.
  EXPECT_EQ(NextEvents(), "up 0, up 1, drag ends 1");
  event = {};
  event.type = SDL_FINGERDOWN;
  // The new id receives number 0, because lifted fingers give their numbers back.
  event.tfinger.fingerId = 4713;
  send(event);
  EXPECT_EQ(NextEvents(), "down 0");

  event = {};
  event.type = SDL_KEYDOWN;
  event.key.keysym.sym = SDLK_p;
  send(event);
  event.key.keysym.sym = SDLK_ESCAPE;
  send(event);
  Step();
  // Letters are asked for as capitals although SDL names the key by its small letter. A press is
  // seen for one frame only, so it is gone after the next Step.
  EXPECT_TRUE(touch.WasPressed('P') && touch.WasPressed(Touch::ESCAPE));
  EXPECT_FALSE(touch.WasPressed('B'));
  Step();
  EXPECT_FALSE(touch.WasPressed('P'));
}
