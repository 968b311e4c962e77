#include <SDL.h>

#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "platform/screen/Screen.h"
#include "platform/touch/Box.h"
#include "platform/touch/Touch.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

// A screen of 100 by 100 pixels that shows 10 by 10 units, with a tile in its middle.
class TouchTest : public TestWorld {
 protected:
  TouchTest() {
    screen.SetSize({100, 100});
    camera.orthographic = true;
    camera.Object().Place().SetPosition({0, 0, -10});
    touch.cameras = {camera};
    auto tell = [this](const char* what) {
      return [this, what](const FingerRecord& finger) {
        told += (told.empty() ? "" : ", ") + std::string(what) + " " + std::to_string(finger->number);
      };
    };
    touch.onDown.Subscribe(&listener, tell("down"));
    touch.onMove.Subscribe(&listener, tell("move"));
    touch.onRest.Subscribe(&listener, tell("rest"));
    touch.onUp.Subscribe(&listener, tell("up"));
    touch.onHover.Subscribe(&listener, tell("hover"));
    touch.onTap.Subscribe(&listener, tell("tap"));
    touch.onSwipe.Subscribe(&listener, tell("swipe"));
    touch.onDrag.Subscribe(&listener, [tell](const FingerRecord& finger, DragPhase phase) {
      static constexpr const char* PHASES[] = {"drag begins", "drag", "drag ends"};
      tell(PHASES[static_cast<int>(phase)])(finger);
    });
    touch.onPinch.Subscribe(&listener, [this](const Pinch& pinch) { pinched += pinch.step; });
  }

  ~TouchTest() override { screen.SetSize(usualSize); }

  std::string Told() {
    Step();
    return std::exchange(told, {});
  }

  using Action = Touch::Action;
  Screen& screen = Screen::Main();
  ivec2 usualSize = screen.Size();
  Camera& camera = world.NewObject("Camera").Add<Camera>();
  SceneObject& tile = world.NewObject("Tile").Add<Box>().Object();
  Touch& touch = world.Get<Touch>();
  Owner listener;
  std::string told;
  float pinched = 0;
};

}  // namespace

TEST_F(TouchTest, AFingerIsFollowedFromItsPressToItsEnd) {
  FingerRecord kept;
  touch.onDown.Subscribe(&listener, [&](const FingerRecord& finger) { kept = finger; });
  touch.Feed(Action::MOVE, {30, 50});
  EXPECT_EQ(Told(), "hover 0");
  touch.Feed(Action::DOWN, {50, 50});
  EXPECT_EQ(Told(), "down 0");
  EXPECT_EQ(kept->object, &tile);
  EXPECT_EQ(Told(), "rest 0");
  touch.Feed(Action::MOVE, {60, 50});
  touch.Feed(Action::MOVE, {70, 50});
  EXPECT_EQ(Told(), "move 0, drag begins 0") << "one move a frame";
  EXPECT_EQ(kept->step, vec2(20, 0));
  EXPECT_FALSE(kept->object);
  EXPECT_EQ(kept->startObject, &tile);
  EXPECT_EQ(Told(), "rest 0");
  touch.Feed(Action::UP, {80, 50});
  EXPECT_EQ(Told(), "up 0, drag ends 0, swipe 0");
  EXPECT_EQ(Told(), "");
  EXPECT_EQ(kept->Way(), vec2(30, 0)) << "the record stays";
  EXPECT_FALSE(kept->isDown);
  EXPECT_EQ(touch.PointerPosition(), vec2(80, 50));
}

TEST_F(TouchTest, ATapEndsWhereItBegan) {
  touch.Feed(Action::DOWN, {50, 50});
  touch.Feed(Action::UP, {51, 50});
  EXPECT_EQ(Told(), "down 0, up 0, tap 0") << "even within one frame";
  touch.Feed(Action::DOWN, {50, 50});
  touch.Feed(Action::UP, {90, 50});
  EXPECT_EQ(Told(), "down 0, up 0, drag begins 0, drag ends 0, swipe 0");
  touch.Feed(Action::UP, {90, 50});
  EXPECT_EQ(Told(), "");

  // A column beside other windows has buttons as small as it is narrow.
  screen.SetSize({400, 1600});
  touch.Feed(Action::DOWN, {50, 50});
  touch.Feed(Action::UP, {50, 65});
  EXPECT_EQ(Told(), "down 0, up 0, drag begins 0, drag ends 0, swipe 0");
}

TEST_F(TouchTest, OfADoubleClickOnTheInterfaceNobodyHearsTheSecondHalf) {
  SceneObject* front = nullptr;
  touch.interfaceAt = [&](vec2) { return front; };
  const auto clickAfter = [&](float seconds) {
    StepSeconds(seconds);
    touch.Feed(Action::DOWN, {50, 50});
    touch.Feed(Action::UP, {50, 50});
    return !Told().empty();
  };
  SceneObject& window = world.NewObject("Window");
  window.MakeRect();

  EXPECT_TRUE(clickAfter(1) && clickAfter(0.1f)) << "the board takes each click";
  tile.SetActive(false);
  EXPECT_TRUE(clickAfter(0.1f)) << "also where a tile has burst";
  front = &window;
  EXPECT_FALSE(clickAfter(0.3f)) << "a window has come";
  EXPECT_TRUE(clickAfter(0.3f) && clickAfter(0.1f));
  window.Add<Button>().Click();
  EXPECT_FALSE(clickAfter(0.1f)) << "it would stop a map that the button has set gliding";
  window.DestroyNow();
  front = nullptr;
  EXPECT_FALSE(clickAfter(0.25f));
  EXPECT_TRUE(clickAfter(0.3f));
  front = &world.NewObject("Window behind");
  front->MakeRect();
  EXPECT_FALSE(clickAfter(0.38f));
  EXPECT_TRUE(clickAfter(0.05f)) << "one window after the other is closed at this pace";
}

TEST_F(TouchTest, TwoFingersPinch) {
  touch.Feed(Action::DOWN, {40, 50}, 0);
  touch.Feed(Action::DOWN, {60, 50}, 1);
  EXPECT_EQ(Told(), "down 0, down 1");
  touch.Feed(Action::MOVE, {80, 50}, 1);
  EXPECT_EQ(Told(), "rest 0, move 1, drag begins 1");
  EXPECT_EQ(pinched, 20);
  EXPECT_EQ(touch.Fingers().size(), 2u);
}

TEST_F(TouchTest, FindsTheObjectThroughTheCamerasInTheirOrder) {
  SceneObject& pin = world.NewObject("Pin").Add<Box>().Object();
  pin.layer = 5;
  Camera& other = world.NewObject("Map camera").Add<Camera>();
  other.orthographic = true;
  other.layers = 1u << 5;
  other.Object().Place().SetPosition({0, 0, -5});
  EXPECT_EQ(touch.ObjectAt({50, 50}), &tile) << "of two at one distance the older";
  touch.cameras = {other, camera};
  EXPECT_EQ(touch.ObjectAt({50, 50}), &pin);
  touch.ignoredLayers = 1u << 5;
  EXPECT_EQ(touch.ObjectAt({50, 50}), &tile);
  touch.ignoredLayers = 0;
  other.Object().DestroyNow();
  EXPECT_EQ(touch.ObjectAt({50, 50}), &tile);
  EXPECT_EQ(touch.ObjectAt({70, 50}), nullptr);
  SceneObject& button = world.NewObject("Button");
  touch.interfaceAt = [&](vec2 pixel) { return pixel.x > 48 ? &button : nullptr; };
  EXPECT_EQ(touch.ObjectAt({50, 50}), &button) << "what lies in front covers the scene";
  EXPECT_EQ(touch.ObjectAt({47, 50}), &tile);
}

TEST_F(TouchTest, HearsTheSystem) {
  auto send = [](SDL_Event event) { Screen::Main().onSystemEvent(event); };
  SDL_Event event{};
  event.type = SDL_MOUSEBUTTONDOWN;
  event.button.button = SDL_BUTTON_LEFT;
  event.button.x = 10, event.button.y = 20;
  send(event);
  EXPECT_EQ(Told(), "down 0");
  EXPECT_EQ(touch.PointerPosition(), vec2(10, 80)) << "counted from below";
  event.type = SDL_MOUSEBUTTONUP;
  send(event);
  EXPECT_EQ(Told(), "up 0, tap 0");

  event = {};
  event.type = SDL_FINGERDOWN;
  event.tfinger.x = 0.25f, event.tfinger.y = 0.25f;
  for (long long finger : {4711, 4712}) {
    event.tfinger.fingerId = finger;
    send(event);
  }
  EXPECT_EQ(Told(), "down 0, down 1");
  EXPECT_EQ(touch.PointerPosition(), vec2(25, 75));

  // Another window comes to the front, and nobody tells of the fingers any more.
  event.type = SDL_FINGERMOTION;
  event.tfinger.y = 0.75f;
  send(event);
  EXPECT_EQ(Told(), "rest 0, move 1, drag begins 1");
  event = {};
  event.type = SDL_WINDOWEVENT;
  event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  send(event);
  EXPECT_EQ(Told(), "up 0, up 1, drag ends 1");
  event = {};
  event.type = SDL_FINGERDOWN;
  event.tfinger.fingerId = 4713;
  send(event);
  EXPECT_EQ(Told(), "down 0");

  event = {};
  event.type = SDL_KEYDOWN;
  event.key.keysym.sym = SDLK_p;
  send(event);
  event.key.keysym.sym = SDLK_ESCAPE;
  send(event);
  Step();
  EXPECT_TRUE(touch.WasPressed('P') && touch.WasPressed(Touch::ESCAPE));
  EXPECT_FALSE(touch.WasPressed('B'));
  Step();
  EXPECT_FALSE(touch.WasPressed('P'));
}
