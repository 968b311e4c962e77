/*
 * Feeds touches and wheel turns into a world with a canvas and checks which buttons, toggles and
 * scroll views respond. Feed turns a place on the canvas into a screen position, hands it to Touch
 * and steps once, so each action gets its own frame. Buttons made by AddButton append their names
 * to a shared string, which Tap returns and empties. Tests that feed actions themselves must
 * therefore read or empty that string before the next Tap.
 */
#include <nlohmann/json.hpp>

#include "platform/describe/Value.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Mask.h"
#include "platform/interface/Pointers.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Toggle.h"
#include "platform/screen/Screen.h"
#include "platform/touch/Wheel.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

// The fixture of tests for touches on a canvas. The canvas uses the screen's pixels as units, measured from
// the centre.
class PointersTest : public TestWorld {
 protected:
  PointersTest() { Screen::Main().SetSize({540, 960}); }

  // The image is what makes the object touchable, and also what lets it cover objects behind it.
  SceneObject& Add(std::string name, vec2 place, vec2 size, SceneObject* parent = nullptr) {
    SceneObject& object = world.NewObject(std::move(name), parent ? parent : &canvas.Object());
    object.MakeRect().SetSizeDelta(size);
    object.Rect()->SetAnchoredPosition(place);
    object.Add<Image>();
    return object;
  }

  Button& AddButton(std::string name, vec2 place, vec2 size, SceneObject* parent = nullptr) {
    SceneObject& object = Add(name, place, size, parent);
    auto& button = object.Add<Button>();
    button.onClick.Subscribe(&listener, [this, name] { clicked += name; });
    return button;
  }

  void Feed(Touch::Action action, vec2 place) {
    // Half of 540 by 960 moves the origin from the centre to the screen's corner: {-20, 0} becomes
    // {250, 480}.
    world.Get<Touch>().Feed(action, place + vec2(270, 480));
    Step();
  }
  // Leaves the finger down, so the caller has to feed UP or CANCEL_ALL. Fewer frames make a faster
  // drag: 80 units in 4 frames are 20 a frame.
  void Drag(vec2 from, vec2 to, int frames = 10) {
    Feed(Touch::Action::DOWN, from);
    for (int i = 1; i <= frames; ++i) Feed(Touch::Action::MOVE, glm::mix(from, to, float(i) / float(frames)));
  }
  std::string Tap(vec2 place) {
    Feed(Touch::Action::DOWN, place);
    Feed(Touch::Action::UP, place);
    StepSeconds(0.5f);  // so that the next tap doesn't count as a double click
    // Returns all clicks since the string was last emptied, including those made before this tap.
    return std::exchange(clicked, {});
  }
  bool IsCovered(vec2 place) { return world.Get<Touch>().ObjectAt(place + vec2(270, 480)) != nullptr; }

  Canvas& canvas = world.NewObject("Canvas").Add<Canvas>();
  Owner listener;
  std::string clicked;
};

}  // namespace

TEST_F(PointersTest, TouchesFrontmostObject) {
  AddButton("a", {0, 0}, {100, 100});
  Button& b = AddButton("b", {50, 0}, {100, 100});
  // The first button reaches from -50 to 50 and the second from 0 to 100. Only the first lies
  // under -20, but both lie under 20, where the later sibling wins until it is moved to index 0.
  EXPECT_EQ(Tap({-20, 0}), "a");
  EXPECT_EQ(Tap({20, 0}), "b");
  b.Object().SetSiblingIndex(0);
  EXPECT_EQ(Tap({20, 0}), "a");

  // Images on a button belong to it. Any other image blocks touches for what it covers.
  SceneObject& icon = Add("icon", {0, 0}, {30, 30}, &b.Object());
  b.Object().SetSiblingIndex(1);
  EXPECT_EQ(Tap({50, 0}), "b");
  icon.Find<Image>()->blocksTouch = false;
  EXPECT_EQ(Tap({50, 0}), "b");
  SceneObject& cover = Add("cover", {0, 0}, {300, 300});
  EXPECT_EQ(Tap({50, 0}), "");
  cover.Find<Image>()->blocksTouch = false;
  EXPECT_EQ(Tap({50, 0}), "b");
  cover.Find<Image>()->blocksTouch = true;
  cover.SetActive(false);
  EXPECT_EQ(Tap({50, 0}), "b");

  // The canvas with the higher order is in front.
  auto& other = world.NewObject("Other").Add<Canvas>();
  // Order decides before position among siblings does: the same button is in front at 1 and behind
  // at -1.
  other.order = 1;
  AddButton("c", {50, 0}, {60, 60}, &other.Object());
  EXPECT_EQ(Tap({50, 0}), "c");
  other.order = -1;
  EXPECT_EQ(Tap({50, 0}), "b");
}

TEST_F(PointersTest, SmallButtonsHaveLargerTouchArea) {
  // This image has no button and lies behind both, so it also shows that the larger touch area
  // wins over a plain image.
  Add("ground", {0, 0}, {400, 400});
  AddButton("a", {0, 0}, {20, 20});
  AddButton("b", {24, 0}, {20, 20});
  Step();
  // The buttons cover -10 to 10 and 14 to 34. A touch 8 units outside the first still counts, one
  // 16 units outside doesn't. At 16 the touch is near the first but on the second, which must win.
  EXPECT_EQ(Tap({-18, 0}), "a");
  EXPECT_EQ(Tap({8, 0}), "a");
  EXPECT_EQ(Tap({16, 0}), "b");
  EXPECT_EQ(Tap({-26, 0}), "");
}

TEST_F(PointersTest, ButtonIgnoresSecondClickOfDoubleClick) {
  Button& button = AddButton("a", {0, 0}, {100, 100});
  // The first click is fed by hand and stays in the string, so the final Tap returns both: "a" if
  // the second was ignored, "aa" if it counted. The wait inside Tap keeps one call from affecting
  // the next.
  const auto clicks = [this](float pause) {
    for (Touch::Action action : {Touch::Action::DOWN, Touch::Action::UP}) Feed(action, {0, 0});
    StepSeconds(pause);
    return Tap({0, 0});
  };
  EXPECT_EQ(clicks(0.15f), "a");
  EXPECT_EQ(clicks(0.3f), "aa");
  button.takesEachClick = true;
  EXPECT_EQ(clicks(0.05f), "aa");
}

TEST_F(PointersTest, ButtonAnimationEndsAtLowFrameRate) {
  // Steps of 0.04 seconds are unlikely to meet the end of the animation exactly. The size must
  // still end at exactly 1, not just near it.
  frameTime = 1 / 25.0f;
  Button& button = AddButton("a", {0, 0}, {100, 100});
  EXPECT_EQ(Tap({0, 0}), "a");
  StepSeconds(1);
  InheritedSettings drawn;
  button.Affect(drawn);
  EXPECT_EQ(drawn.size, 1);
}

TEST_F(PointersTest, InterfaceBlocksTouchesOnScene) {
  SceneObject& group = Add("group", {0, 0}, {200, 200});
  EXPECT_TRUE(IsCovered({90, 90}));
  EXPECT_FALSE(IsCovered({110, 90}));
  auto& whole = group.Add<CanvasGroup>();
  whole.blocksTouch = false;
  EXPECT_FALSE(IsCovered({90, 90}));
  whole.blocksTouch = true;

  // A mask also clips the area in which its children can be touched.
  Add("child", {100, 0}, {100, 100}, &group);
  EXPECT_TRUE(IsCovered({140, 0}));
  group.Add<Mask>();
  EXPECT_FALSE(IsCovered({140, 0}));

  // Turning off the pointers stops clicks, but the interface still shields the scene behind it.
  world.Get<Pointers>().SetEnabled(false);
  EXPECT_TRUE(IsCovered({90, 90}));
}

TEST_F(PointersTest, GroupCombinesOrIgnoresParentAlpha) {
  auto& group = Add("group", {0, 0}, {100, 100}).Add<CanvasGroup>();
  group.alpha = 0.5f;
  for (const bool fadesAlone : {false, true}) {
    group.fadesAlone = fadesAlone;
    // Affect changes the settings it is given, so each round needs fresh ones. Combined, the alpha
    // is 0.5 * 0.5 = 0.25; a group that fades alone keeps its own 0.5.
    InheritedSettings faint{.tint = {1, 1, 1, 0.5f}};
    group.Affect(faint);
    EXPECT_EQ(faint.tint.a, fadesAlone ? 0.5f : 0.25f);
  }
}

TEST_F(PointersTest, ButtonsCanBeDisabled) {
  SceneObject& group = Add("group", {0, 0}, {200, 200});
  Button& button = AddButton("a", {0, 0}, {100, 100}, &group);
  button.interactable = false;
  EXPECT_EQ(Tap({0, 0}), "");
  button.interactable = true;
  auto& whole = group.Add<CanvasGroup>();
  whole.interactable = false;
  EXPECT_EQ(Tap({0, 0}), "");
  whole.interactable = true;
  EXPECT_EQ(Tap({0, 0}), "a");

  Pointers& pointers = world.Get<Pointers>();
  Feed(Touch::Action::DOWN, {0, 0});
  EXPECT_TRUE(button.IsPressed());
  // Disabling has to release a held button at once, without a step. The UP that follows must not
  // complete the click.
  pointers.SetEnabled(false);
  EXPECT_FALSE(button.IsPressed());
  Feed(Touch::Action::UP, {0, 0});
  EXPECT_EQ(Tap({0, 0}), "");
  pointers.SetEnabled(true);
  EXPECT_EQ(Tap({0, 0}), "a");

  // A button may be destroyed by its own click.
  button.onClick.Subscribe(&listener, [&] { button.Object().DestroyNow(); });
  // Subscribers run in order: the fixture's adds "a", the next destroys the button, and this one
  // must still run. The button reference is invalid after that tap.
  button.onClick.Subscribe(&listener, [&] { clicked += "!"; });
  EXPECT_EQ(Tap({0, 0}), "a!");
  EXPECT_EQ(Tap({0, 0}), "");
}

TEST_F(PointersTest, ButtonsRunNamedCallsFromContent) {
  Button& button = AddButton("a", {0, 0}, {100, 100});
  auto& toggle = Add("toggle", {0, 200}, {100, 100}).Add<Toggle>();
  // The second call names no object, so it acts on the button's own. Its 0 turns the button off,
  // as the first call's 0 does the toggle.
  button.calls = {{toggle.Object(), "Set", 0, ""}, {{}, "SetInteractable", 0, ""}};
  EXPECT_EQ(Tap({0, 0}), "a");
  EXPECT_FALSE(toggle.isOn);
  EXPECT_FALSE(button.interactable);
  Tap({0, 200});
  EXPECT_TRUE(toggle.isOn);

  // Unknown methods are rejected when content is read, and logged when they are called.
  Reading reading("a test");
  // The call read below has no target, so its method is looked up on this object.
  reading.object = &button.Object();
  reading.isSilent = true;
  NamedCall call;
  EXPECT_TRUE(ReadValue(Json{{"method", "Click"}}, call, reading));
  EXPECT_FALSE(ReadValue(Json{{"method", "Explode"}}, call, reading));
  // The error has to be announced before the tap that causes it.
  ExpectError("no component of");
  // The earlier named call switched the button off, and without this the tap would do nothing.
  button.interactable = true;
  button.calls = {{{}, "Explode", 0, ""}};
  EXPECT_EQ(Tap({0, 0}), "a");
}

TEST_F(PointersTest, ScrollsWithoutClicking) {
  SceneObject& view = Add("view", {0, 0}, {200, 200});
  SceneObject& content = world.NewObject("Content", &view);
  InterfaceRect& rect = content.MakeRect();
  // Anchored to the view's top edge with its pivot at the top, the content is at 0 when scrolled
  // to the start and at 500 - 200 = 300 at the end.
  rect.SetAnchors({0, 1}, {1, 1});
  rect.SetPivot({0.5f, 1});
  rect.SetSizeDelta({0, 500});
  rect.SetAnchoredPosition({0, 0});
  AddButton("a", {0, 200}, {100, 60}, &content);
  auto& scroll = view.Add<ScrollView>();
  scroll.content = content;
  std::string events;
  scroll.onDragBegins.Subscribe(&listener, [&] { events += "begins "; });
  scroll.onDragEnds.Subscribe(&listener, [&] { events += "ends "; });

  EXPECT_EQ(Tap({0, 50}), "a");
  // The finger strays 12 units and is lifted 5 from where it began, which must neither start a
  // drag nor lose the click.
  Drag({0, 50}, {0, 62}, 1);
  Feed(Touch::Action::UP, {0, 55});
  EXPECT_EQ(std::exchange(clicked, {}), "a") << "small movements must not cancel a click";
  EXPECT_EQ(events, "");

  // The wheel scrolls as far as the content goes, but not while something covers the view.
  const auto roll = [&](float notches) {
    world.Get<Wheel>().Feed(notches);
    Step();
    return rect.AnchoredPosition().y;
  };
  // One notch scrolls 60 units, and a negative one moves the content up. Fifty notches back would
  // be 3000, but the content stops at 0.
  EXPECT_FLOAT_EQ(roll(-2), 120);
  SceneObject& cover = Add("cover", {0, 0}, {540, 960});
  Step();
  EXPECT_FLOAT_EQ(roll(1), 120);
  cover.DestroyNow();
  Step();
  EXPECT_FLOAT_EQ(roll(50), 0);
  // Now the wheel works only with the pointer over the view, which ends at 100: at 150 nothing
  // moves, at 50 one notch gives 60.
  scroll.hearsWheelFromAfar = false;
  for (const auto& [pointer, reached] : {std::pair{vec2(0, 150), 0}, {vec2(0, 50), 60}}) {
    Feed(Touch::Action::MOVE, pointer);
    EXPECT_FLOAT_EQ(roll(-1), reached);
  }
  EXPECT_FLOAT_EQ(roll(50), 0);

  // The content follows the finger, and the button under it is not clicked.
  Drag({0, 0}, {0, 60});
  EXPECT_NEAR(rect.AnchoredPosition().y, 60, 19);  // scrolling starts after a minimum distance
  // Resting lets the speed of the drag fade. Lifted at once, the finger would throw the content
  // on, as in the flick below.
  for (int i = 0; i < 30; ++i) Step();             // the finger rests before it is lifted
  Feed(Touch::Action::UP, {0, 60});
  EXPECT_EQ(clicked, "");
  EXPECT_EQ(events, "begins ends ");
  float rests = rect.AnchoredPosition().y;
  StepSeconds(0.5f);
  EXPECT_NEAR(rect.AnchoredPosition().y, rests, 1);

  // After a flick, the content scrolls on, but not beyond its end.
  Drag({0, -80}, {0, 0}, 4);
  Feed(Touch::Action::UP, {0, 0});
  float thrown = rect.AnchoredPosition().y;
  StepSeconds(0.2f);
  EXPECT_GT(rect.AnchoredPosition().y, thrown + 20);
  StepSeconds(3);
  EXPECT_LE(rect.AnchoredPosition().y, 300.5f);

  // Dragging beyond the start meets increasing resistance, and the content springs back.
  scroll.ScrollTo({0, 0});
  EXPECT_NEAR(rect.AnchoredPosition().y, 0, 0.01f);
  // The finger moves 180 units past the start, but the content may follow by less than 100.
  Drag({0, 90}, {0, -90});
  EXPECT_LT(rect.AnchoredPosition().y, -20);
  EXPECT_GT(rect.AnchoredPosition().y, -100);
  Feed(Touch::Action::UP, {0, -90});
  StepSeconds(1.5f);
  EXPECT_NEAR(rect.AnchoredPosition().y, 0, 0.5f);
  EXPECT_NEAR(scroll.ScrollPosition().y, 0, 0.01f);
}

TEST_F(PointersTest, ScrollThumbStaysUnderFinger) {
  // Each direction is the one in which the thumb moves as the content scrolls on: down for a
  // vertical bar, right for a horizontal one.
  for (const vec2 along : {vec2(0, -1), vec2(1, 0)}) {
    const vec2 across = glm::abs(vec2(along.y, along.x));
    SceneObject& view = Add("view", {0, 0}, {200, 200});
    auto& scroll = view.Add<ScrollView>();
    scroll.vertical = along.y != 0, scroll.horizontal = along.x != 0;
    scroll.content = Add("content", {0, 0}, {600, 600}, &view);
    // The track is 150 long. The view shows 200 of 600 units, so a thumb in proportion is 50 long
    // and has 100 left to travel, the limit checked below.
    SceneObject& track = Add("track", across * 96.0f, across * 8.0f + glm::abs(along) * 150.0f, &view);
    scroll.thumb = Add("thumb", {0, 0}, across * 8.0f, &track);
    scroll.ScrollTo({0, 0});
    Step();
    const auto place = [&] { return glm::dot(scroll.thumb->Rect()->LocalPosition(), along); };
    const float begin = place();
    // At the start the thumb's centre is 50 before the middle of the track, so this point is on
    // the thumb but 10 off its centre. Gripping it there must not make it jump.
    const vec2 from = across * 96.0f - along * 60.0f;

    Drag(from, from + along * 40.0f, 4);
    EXPECT_NEAR(place() - begin, 40, 0.1f);
    Feed(Touch::Action::MOVE, from + along * 200.0f);
    EXPECT_NEAR(place() - begin, 100, 0.1f) << "the thumb must stop at the end of its track";
    // The finger comes back from beyond the end, and the thumb has to match its distance from the
    // first touch again: 70, not 100 less the way back.
    Feed(Touch::Action::MOVE, from + along * 70.0f);
    Feed(Touch::Action::UP, from + along * 70.0f);
    StepSeconds(0.5f);
    EXPECT_NEAR(place() - begin, 70, 0.1f) << "the thumb must stay where it was released";
    // Removes the first view so that it can't take touches meant for the second.
    view.DestroyNow();
  }
}

TEST_F(PointersTest, InterruptedTouchCancelsClickAndDrag) {
  SceneObject& view = Add("view", {0, 0}, {200, 200});
  auto& scroll = view.Add<ScrollView>();
  scroll.content = Add("content", {0, 0}, {200, 500}, &view);
  const Button& button = AddButton("a", {200, 0}, {60, 60});
  Feed(Touch::Action::DOWN, {200, 0});
  EXPECT_TRUE(button.IsPressed());
  Feed(Touch::Action::CANCEL_ALL, {200, 0});
  EXPECT_FALSE(button.IsPressed());
  EXPECT_EQ(clicked, "");
  Drag({0, 0}, {0, 60});
  EXPECT_TRUE(scroll.IsDragged());
  Feed(Touch::Action::CANCEL_ALL, {0, 60});
  EXPECT_FALSE(scroll.IsDragged());
  // No pause comes before this tap, so nothing left from the cancelled press or drag may swallow
  // it.
  EXPECT_EQ(Tap({200, 0}), "a") << "the next tap must work immediately";
}
