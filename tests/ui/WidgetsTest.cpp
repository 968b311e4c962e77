/*
 * Builds small scenes out of widgets, feeds them fingers, time, languages and screen sizes, and
 * checks what they then show or call. The fixture supplies a canvas, rects to put widgets on, and
 * a finger that acts at a pixel and then lets the world run. Where the order of callbacks matters,
 * the widgets are given named calls on a CallRecorder, which appends their texts to one string, so
 * a single comparison covers which calls came, how often and in what order. Screen and language
 * are reached through shared accessors, so the tests set the state that they depend on.
 */
#include "core/LevelHolds.h"
#include "core/texts/Localization.h"
#include "platform/animate/Tweens.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/Texture.h"
#include "platform/interface/Image.h"
#include "platform/interface/ScrollView.h"
#include "platform/screen/Screen.h"
#include "platform/text/TextRenderer.h"
#include "platform/touch/Box.h"
#include "support/WindowTest.h"
#include "ui/input/TapReceiver.h"
#include "ui/input/TobrinInputManager.h"
#include "ui/input/UIButtonPress.h"
#include "ui/input/WindowCalls.h"
#include "ui/layout/Placing.h"
#include "ui/layout/ScreenShape.h"
#include "ui/localisation/Localize.h"
#include "ui/localisation/LocalizeNonRomanicSelector.h"
#include "ui/localisation/LocalizedAsset.h"
#include "ui/widgets/SmallWidgets.h"
#include "ui/widgets/UICounter.h"

namespace qv {

namespace {

// Records the calls that it receives.
struct CallRecorder : Component {
  // Makes Note known under its name, which is how the calls built by Call refer to it.
  static void Describe(ClassDescription& is) { is.Method("Note", &CallRecorder::Note); }
  void Note(const std::string& what) { received += what; }
  // Builds a list with one call of Note on this object, ready to be assigned to a widget's event.
  // The text is the argument, so tests end it with a space where they want to tell calls apart.
  std::vector<NamedCall> Call(std::string what) { return {{Object(), "Note", 0, std::move(what)}}; }
  std::string received;
};

// The fixture of tests for widgets. The canvas uses the screen's pixels as units, measured from the centre.
class WidgetsTest : public WindowTest {
 protected:
  // Tests resize the one main screen, so its size is put back here. The default finger position
  // {270, 480} is the centre of this size.
  ~WidgetsTest() override { Screen::Main().SetSize({540, 960}); }

  // Without a parent the rect goes under the canvas. Position and size are in canvas units, which
  // equal pixels at the start of a test.
  SceneObject& NewRect(vec2 at = {0, 0}, vec2 size = {100, 100}, SceneObject* parent = nullptr) {
    SceneObject& made = world.NewObject("Rect", parent ? parent : &canvas.Object());
    made.MakeRect().SetAnchoredPosition(at);
    made.Rect()->SetSize(size);
    return made;
  }
  // Every call makes another rect of 100 by 100 at the centre, where fingers point by default.
  // Widgets made one after another therefore overlap.
  template <class T>
  T& NewTouchable() {
    SceneObject& made = NewRect();
    made.Add<Image>();
    return made.Add<T>();
  }
  // Feeds one touch event and runs a frame, so that widgets have reacted by the time this returns.
  void Finger(Touch::Action action, vec2 pixel = {270, 480}) {
    world.Get<Touch>().Feed(action, pixel);
    Step();
  }
  // A press and release at one place. The frames that Finger runs come on top of the given
  // seconds.
  void Hold(float seconds, vec2 pixel = {270, 480}) {
    Finger(Touch::Action::DOWN, pixel);
    StepSeconds(seconds);
    Finger(Touch::Action::UP, pixel);
  }

  Canvas& canvas = world.NewObject("Canvas").Add<Canvas>();
  CallRecorder& recorder = world.NewObject("CallRecorder").Add<CallRecorder>();
};

// Block(true) makes the counter ignore new values but not fading: the text stays at "2" after
// UpdateData(1, 3), while FadeOut still takes all graphics to alpha 0.
TEST_F(WidgetsTest, CounterFollowsCharacterAndShowsValue) {
  Camera& camera = world.NewObject("Camera").Add<Camera>();
  camera.Place().SetPosition({0, 0, -10});
  SceneObject& character = world.NewObject("Character");
  UICounter& counter =
      world.Instantiate(*FindTemplate<UICounter>("templates/widgets/counter"), &canvas.Object());
  counter.Init();
  counter.SetTransformToFollow(&character);
  // The character moves after the counter was told to follow it, so the check of the position
  // fails if the place is read just once.
  character.Place().SetPosition({1, 2, 3});
  counter.UpdateData(2, 3);
  counter.Block(true);
  counter.UpdateData(1, 3);
  counter.FadeOut();
  StepSeconds(0.6f);

  // The counter lives on the canvas and the character in the world, so the two are compared as
  // pixels on the screen.
  EXPECT_LT(glm::distance(vec2(canvas.ViewedBy().WorldToScreen(counter.Place().Position())),
                          vec2(camera.WorldToScreen({1, 2, 3}))),
            0.1f);
  EXPECT_EQ(counter.uiText->uiText->text, "2");
  EXPECT_NEAR(counter.uiBar->progressBar->FillAmount(), 2 / 3.0f, 0.001f);
  // Positions count from the middle of the bar. With a maximum of 3 the second separator stands at
  // 2/3 of the width, and 2/3 - 1/2 = 1/6.
  EXPECT_NEAR(counter.uiBar->separators[1]->Object().Rect()->AnchoredPosition().x,
              counter.uiBar->progressBar->Object().Rect()->Size().x / 6, 0.01f);
  for (const Graphic* part : counter.Object().FindAllInTree<Graphic>()) EXPECT_EQ(part->color.a, 0);

  counter.Block(false);
  // Adding RangedCounter to the render types makes the text show the maximum as well. The
  // separators are switched off for a maximum of 10, though they were in use for 3.
  counter.renderTypes.push_back(UICounter::RenderType::RangedCounter);
  counter.UpdateData(3, 10);
  EXPECT_EQ(counter.uiText->uiText->text, "3/10");
  EXPECT_FALSE(counter.uiBar->separators[0]->Object().IsActive());
}

// The value runs evenly for about one second: halfway, 12000 has reached about 6000. Once the
// target is shown, with a separator for thousands, the component disables itself and so needs no
// further updates.
TEST_F(WidgetsTest, CounterAnimatesToTargetAndStops) {
  CounterTweener& counter = NewRect().Add<CounterTweener>();
  counter.text = counter.Object().Add<Label>();
  counter.SetCounter(12000);
  StepSeconds(0.5f);
  EXPECT_NEAR(counter.currentCounter, 6000, 2);
  StepSeconds(0.6f);
  EXPECT_EQ(counter.text->text, "12,000");
  EXPECT_FALSE(counter.IsEnabled());
}

// The short hold gives "RT ", the long one "PRT ", since onPressed fires during the hold and just
// once. Moving the finger by 40 pixels leaves the release but cancels the tap, hence the last "R".
TEST_F(WidgetsTest, LongPressFiresOnceAndDragIsNoTap) {
  auto& button = NewTouchable<UIButtonPress>();
  button.onPressed = recorder.Call("P"), button.onReleased = recorder.Call("R"),
  button.onTap = recorder.Call("T ");
  Hold(0.1f);
  Hold(1);
  Finger(Touch::Action::DOWN), Finger(Touch::Action::MOVE, {310, 480}), Finger(Touch::Action::UP, {310, 480});
  EXPECT_EQ(recorder.received, "RT PRT R");
}

TEST_F(WidgetsTest, TapReceiverValidatesAndPropagatesTaps) {
  NewTouchable<TapReceiver>().OnDown = recorder.Call("behind ");
  auto& receiver = NewTouchable<TapReceiver>();
  receiver.OnTap = recorder.Call("tap ");
  receiver.typeOfValidation = TapReceiver::TypeOfBehavoir::MIX;
  receiver.maxPercentagePixelsMove = 0.05f;
  Hold(0.5f);
  EXPECT_EQ(std::exchange(recorder.received, ""), "tap tap ");
  Finger(Touch::Action::DOWN);
  // Moves the widget under a resting finger. The rect now reaches from -20 to 80, so the finger is
  // still inside, yet the shift makes one of the two validations fail.
  receiver.Object().Rect()->SetAnchoredPosition({30, 0});
  Finger(Touch::Action::UP);
  EXPECT_EQ(std::exchange(recorder.received, ""), "tap ");
  // A cancelled touch ends without a tap, although the finger never moved.
  Finger(Touch::Action::DOWN), Finger(Touch::Action::CANCEL_ALL);
  EXPECT_EQ(recorder.received, "");
  // With propagate set, the receiver made earlier, which lies behind, gets the touch as well.
  // Holding for 1.1 seconds is too long for one validation, so a single "tap " remains.
  receiver.propagate = true;
  Hold(1.1f);
  EXPECT_EQ(recorder.received, "behind tap ");
}

TEST_F(WidgetsTest, ReportsEmptyTapsShortlyAfterInterfaceClick) {
  TobrinInputManager& input = *TobrinInputManager::Instance();
  input.NotifyNullTap = true;
  input.Tap.Subscribe(&recorder, [&](const FingerRecord&) { recorder.Note("tap "); });
  NewTouchable<UIButtonPress>();
  input.UIOnClick({});
  Hold(0.1f);
  Hold(0.3f);
  EXPECT_EQ(recorder.received, "tap ");
}

TEST_F(WidgetsTest, AdaptsToAspectRatio) {
  SceneObject& upright = NewRect();
  NewRect().Add<EnableOnAspectRatio>().objects = {upright};
  auto& scaler = canvas.Object().Add<CanvasScalerController>();
  scaler.canvasScaler = canvas;
  // The curve is read at height divided by width. A square screen gives 1, where the curve has the
  // value 2, and the scaler limits that to 1 for matchHeight.
  scaler.matchHeightCurve = Curve({{1, 2}, {1.5f, 0}});
  SceneObject& panel = NewRect({-300, 406});
  panel.Add<InScreenKeeper>().clampUpperPercentage = 0.9f;
  Step();
  EXPECT_TRUE(upright.IsActive());
  // The panel is 100 wide and the screen reaches from -270 to 270, so its centre may go no further
  // left than -270 + 50 = -220. Upwards 90% of the height may be used: 0.9 * 960 - 480 - 50 = 334.
  EXPECT_LT(glm::distance(panel.Rect()->AnchoredPosition(), vec2(-220, 334)), 0.1f);
  // No frame runs between this and the checks, so both components have to react to the change of
  // size itself.
  Screen::Main().SetSize({700, 700});
  EXPECT_FALSE(upright.IsActive());
  EXPECT_EQ(canvas.matchHeight, 1);
}

TEST_F(WidgetsTest, ImagesAndPanelsResizeInSameFrame) {
  SceneObject &picture = NewRect(), &panel = NewRect({0, 0}, {480, 400});
  picture.Add<CoverParent>();
  panel.Add<GrowWhenWide>();
  // Lets both widgets adapt to the upright screen first, so that the checks below prove a change.
  // After the new size they get a single frame to catch up.
  Step();
  Screen::Main().SetSize({1280, 720});
  Step();
  EXPECT_FLOAT_EQ(picture.Rect()->Size().x, canvas.Object().Rect()->Size().x);
  EXPECT_EQ(panel.Place().LocalScale().x, 1.4f);
}

TEST_F(WidgetsTest, ListStartsAtTopAndClampsScrolling) {
  auto& list = NewTouchable<ScrollView>();
  SceneObject& content = NewRect({0, 0}, {100, 500}, &list.Object());
  list.content = content;
  auto& fitter = list.Object().Add<ScrollRectPositionFitter>();
  fitter.scrollRect = list, fitter.disableScrollIfContentNotFullfill = true;
  Step();
  // The view is 100 high and the content 500. With their upper edges level, the centre of the
  // content lies at 50 - 250 = -200.
  EXPECT_EQ(content.Rect()->LocalPosition().y, -200);

  auto& clamp = list.Object().Add<ScrollRectClamp>();
  clamp.scrollRect = list, clamp.clampY = true, clamp.minValues = {0, -200}, clamp.maxValues = {0, -150};
  // Called by hand because the fields were filled in after the component had been added.
  clamp.WhenCreated();
  // Scrolling to this end would put the content at 250 - 50 = 200, which the clamp cuts to its
  // upper limit of -150.
  list.ScrollTo({0, 1});
  EXPECT_EQ(content.Rect()->LocalPosition().y, -150);

  // A content of 80 fits into the view of 100, so there is nothing to scroll and the fitter
  // disables the list.
  content.Rect()->SetSize({100, 80});
  Step();
  EXPECT_FALSE(list.IsEnabled());
}

// Switches from Spanish to Japanese to see both scripts in the same widgets. Spanish turns off
// what is meant for other scripts, and Japanese must turn it on again, so those widgets have to
// notice the language even while inactive.
TEST_F(WidgetsTest, TextsFollowLanguageAndScript) {
  Label& label = NewRect().Add<Label>();
  auto& special = label.Object().Add<SpecialLocalize>();
  special.key = "YES", special.prefix = "¡a ", special.colorrgbaInHex = "ff0000ff";
  special.addPrefix = special.capitalize = special.changeColor = true;
  Localize& onlyOthers = NewRect().Add<Localize>();
  onlyOthers.isNonRomanic = true;
  auto& selector = NewRect().Add<LocalizeNonRomanicSelector>();
  selector.romanic = NewRect().Add<Label>(), selector.nonRomanic = NewRect().Add<Label>();
  selector.Object().Add<Localize>().key = "yes";

  Localization::Current().ForceLanguage(ForceLanguagesEnum::Spanish);
  Step();
  // Capitals apply to the prefix too, turning "a" into "A". The colour tag around it keeps its
  // lower-case digits.
  EXPECT_EQ(label.text, "<color=#ff0000ff>¡A SÍ</color>");
  EXPECT_FALSE(onlyOthers.Object().IsActive() || selector.nonRomanic->Object().IsActive());
  Localization::Current().ForceLanguage(ForceLanguagesEnum::Japanese);
  EXPECT_EQ(selector.nonRomanic->text, "はい");
  EXPECT_TRUE(onlyOthers.Object().IsActive() && selector.nonRomanic->Object().IsActive());
  EXPECT_FALSE(selector.romanic->Object().IsActive());
}

// No Korean texts are in use, so Language falls back to English. The selector goes by the
// requested SystemLanguage instead and writes into the label for other scripts.
TEST_F(WidgetsTest, WorldTextUsesScriptOfRequestedLanguage) {
  auto& selector = world.NewObject("Sign").Add<LocalizeNonRomanicSelector3D>();
  selector.romanic = world.NewObject("Latin").Add<TextRenderer>();
  selector.nonRomanic = world.NewObject("Other").Add<TextRenderer>();
  Localization::Current().ForceLanguage(ForceLanguagesEnum::Korean);
  EXPECT_EQ(Localization::Current().SystemLanguage(), "Korean");
  EXPECT_EQ(Localization::Current().Language(), "English");
  selector.SetText("7");
  EXPECT_EQ(selector.nonRomanic->text, "7");
  EXPECT_FALSE(selector.romanic->Object().IsActive());
}

// Localized textures are found by appending an underscore and the language to the name, as in
// "signs/exit_Japanese". Spanish has none here, so the plain texture comes back.
TEST_F(WidgetsTest, LocalizedTexturesFollowLanguage) {
  const Texture* plain = &Resources::All().Add("signs/exit", Texture::Make(2, 2));
  const Texture* japanese = &Resources::All().Add("signs/exit_Japanese", Texture::Make(2, 2));
  SceneObject& sign = world.NewObject("Sign");
  // Keeps LocalizedAsset from starting before its target is set. The language also changes while
  // the sign is inactive, and activating it must catch up with that.
  sign.SetActive(false);
  Material& material = sign.Add<MeshRenderer>().OwnMaterial();
  material.SetTexture("_MainTex", plain);
  sign.Add<LocalizedAsset>().localizeTarget = sign;
  Localization::Current().ForceLanguage(ForceLanguagesEnum::Japanese);
  sign.SetActive(true);
  EXPECT_EQ(material.GetTexture("_MainTex"), japanese);
  Localization::Current().ForceLanguage(ForceLanguagesEnum::Spanish);
  EXPECT_EQ(material.GetTexture("_MainTex"), plain);

  ExpectError("Could not localize this object type: SpriteRenderer");
  LocalizedAsset::LocalizeAsset(&world.NewObject("Sprite").Add<SpriteRenderer>().Object());
}

// The box is measured in screen pixels. It is centred on the origin and 200 wide, so it covers x
// up to 100: a tap at 150 misses and one at 50 hits.
TEST_F(WidgetsTest, TapGestureReceiverDetectsTapsInsideBox) {
  auto& receiver = world.NewObject("Corner").Add<TapGestureReceiver>();
  receiver.colliderToApply = receiver.Object().Add<Box>();
  receiver.colliderToApply->size = {200, 200, 1};
  receiver.OnTap = recorder.Call("tap ");
  Hold(0.1f, {150, 50});
  EXPECT_EQ(recorder.received, "");
  Hold(0.1f, {50, 50});
  EXPECT_EQ(recorder.received, "tap ");
}

TEST_F(WidgetsTest, HelpersRotateReparentAndOpenLinks) {
  auto& needle = NewRect().Add<RotateFollowingFill>();
  needle.fillImage = NewRect().Add<Image>();
  // A fill of a quarter turns the needle a quarter clockwise, so its right side ends up pointing
  // down.
  FillTo(needle.fillImage, 0.25f, 0.01f);
  SceneObject &father = world.NewObject("Father"), &sent = world.NewObject("Sent");
  father.Place().SetPosition({1, 2, 3});
  sent.Add<SendHelperTransformToSpecificParent>().futureFatherName = "Father";
  world.NewObject("Orphan").Add<SendHelperTransformToSpecificParent>().futureFatherName = "Nobody";
  ExpectError("Couldn't find the name provided in SendHelperTransformToSpecificParent: Nobody");
  // Gives the fill time to finish and the two helpers time to look for their parents by name. The
  // one that finds its father also takes over his position.
  Step(3);
  EXPECT_NEAR(needle.Place().Right().y, -1, 0.001f);
  EXPECT_EQ(sent.Parent(), &father);
  EXPECT_EQ(sent.Place().Position(), vec3(1, 2, 3));

  auto& link = NewRect().Add<GoToUrl>();
  link.url = "https://example.org/help";
  // Calls GoTo by name, as an event set up in a scene would. The vector compared below has one
  // element, so the address must have been opened exactly once.
  Make({{link.Object(), "GoTo", 0, ""}}, link.Object());
  EXPECT_EQ(openedAddresses, std::vector{link.url});
}

// Holding interface input hides the button. A held back key does not hide a visible button, but it
// keeps a hidden one from returning, so the button does not flash up when the tutorial ends during
// leaving.
TEST_F(WidgetsTest, HiddenButtonStaysHiddenWhileLeaving) {
  HideWhileLocked& button = NewRect().Add<HideWhileLocked>();
  // Lets the button act on fresh settings and reads the alpha that it would pass on, so there is
  // no need to draw.
  const auto visibleFraction = [&] {
    InheritedSettings inherited;
    button.Affect(inherited);
    return inherited.tint.a;
  };
  // The type needs its namespace here, because the fixture's method Hold hides the name.
  qv::Hold tutorial(LevelHolds::interfaceInput, &recorder), leaving(InputManager::backKey, &recorder);
  StepSeconds(0.5f);
  tutorial.Release();
  StepSeconds(0.5f);
  EXPECT_EQ(visibleFraction(), 0);

  leaving.Release();
  StepSeconds(0.5f);
  EXPECT_EQ(visibleFraction(), 1);
  leaving = qv::Hold(InputManager::backKey, &recorder);
  StepSeconds(0.5f);
  EXPECT_EQ(visibleFraction(), 1);
}

// The components sit on one object and are reached through method names alone, so renaming a
// method or its registered name breaks scenes as well as this test.
TEST_F(WidgetsTest, ScenesControlWindowsByNamedCalls) {
  SceneObject& root = world.NewObject("Root");
  root.Add<InitWindowManager>();
  root.Add<NavigateTo>().windowId = WindowId::MessagesPopup;
  root.Add<BackButton>();
  root.Add<InputLockByAnimatorEvents>();
  const auto call = [&](const char* method) {
    Make({{root, method, 0, ""}}, root);
    Settle();
  };
  Settle();
  ASSERT_TRUE(WindowManager::Current());
  call("navigateTo");
  call("LockInputManager");
  // Must have no effect while the input is locked, so the popup stays on top.
  PressEscape();
  EXPECT_EQ(Top(), WindowId::MessagesPopup);
  call("UnlockInputManager");
  EXPECT_EQ(InputManager::Instance()->State(), InputManager::InputManagerState::WaitingForInput);
  call("Back");
  EXPECT_EQ(Top(), WindowId::Empty);
}

TEST_F(WidgetsTest, TapsHitVisibleObjectsExceptOnIgnoredLayers) {
  TobrinInputManager& input = *TobrinInputManager::Instance();
  Camera& camera = world.NewObject("Camera").Add<Camera>();
  camera.Place().SetPosition({0, 0, -10});
  const int layer = world.NewObject("Crate").Add<Box>().Object().layer;
  input.Tap.Subscribe(&recorder,
                      [&](const FingerRecord& finger) { recorder.Note(finger->startObject->name); });
  const auto tap = [&] {
    Hold(0.1f);
    return std::exchange(recorder.received, "");
  };
  input.AddNewCameraForRaycast(camera);
  // The camera is added twice on purpose. One tap still reports the crate once, and a single
  // removal at the end is enough to stop taps from hitting it.
  input.AddNewCameraForRaycast(camera);
  EXPECT_EQ(tap(), "Crate");
  input.AddNewLayerToIgnore(layer);
  EXPECT_EQ(tap(), "");
  input.RemoveLayerToIgnore(layer);
  EXPECT_EQ(tap(), "Crate");
  input.RemoveCameraForRaycast(camera);
  EXPECT_EQ(tap(), "");
}

}  // namespace

}  // namespace qv
