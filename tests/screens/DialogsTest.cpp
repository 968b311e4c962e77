/*
 * Opens popups through the window manager and checks their texts, the events their buttons raise,
 * and how they look while they replace or cover each other. Behaviour tests press buttons or keys
 * and then look at the top window, the recorded events or the navigation queue. Picture tests open
 * a screen first and read its pixels frame by frame during transitions. Handlers subscribed with
 * the fixture's listener stay active until its subscriptions are ended, which matters where a
 * handler opens the next window.
 */
#include <cstdlib>

#include "core/texts/Localization.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/draw/Picture.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Image.h"
#include "platform/program/Sight.h"
#include "screens/dialogs/DataConflictPopup.h"
#include "screens/dialogs/DialogPopup.h"
#include "screens/dialogs/SmallPopups.h"
#include "support/WindowTest.h"
#include "ui/input/GUIInput.h"
#include "ui/localisation/Localize.h"

namespace qv {

namespace {

using Configuration = WindowViewConfiguration;
using enum WindowContext;

class DialogsTest : public WindowTest {
 protected:
  // Appends the given text whenever the event fires, whatever its arguments. One shared string
  // therefore shows both which events came and in what order.
  template <class... Args>
  void Record(const std::string& what, Event<Args...>& event) {
    event.Subscribe(&listener, [this, what](Args...) { events += what; });
  }
  // The second save is 50 hours older but carries the 1240 and the level 23 that tests look for on
  // screen.
  DataConflictPopupInfo TwoSaves() {
    const UtcTime now = world.Get<Calendar>().Now();
    return {35, 7, now, 1240, 23, now - std::chrono::hours(50)};
  }

  std::string events;
  Owner listener;
};

TEST_F(DialogsTest, MessagesCanFollowEachOtherWhilePaused) {
  // With game time stopped, popups still have to open, close and follow each other.
  world.clock.timeScale = 0;
  Open(WindowId::DialogOkPopup, Configuration::With("SHOP INFO", "Shop Error!"));
  EXPECT_TRUE(Shows("SHOP INFO") && Shows("Shop Error!"));
  Manager().Back();
  Open(WindowId::DialogOkPopup, Configuration::In(DialogOk_PowerUpBought));
  EXPECT_TRUE(Shows("It’s yours!"));
  Press("OK");
  EXPECT_EQ(Top(), WindowId::Empty);
}

TEST_F(DialogsTest, OpenWindowUpdatesWithLanguage) {
  Open(WindowId::DataConflictPopup, Configuration::With(TwoSaves()));
  EXPECT_TRUE(Shows("Level 23"));
  // The popup stays open during the switch, so its texts must be replaced in place.
  Localization::Current().ForceLanguage(ForceLanguagesEnum::Japanese);
  EXPECT_TRUE(Shows("レベル23") && Shows("クラウド"));
}

TEST_F(DialogsTest, AnswersTriggerTheirActions) {
  struct Case {
    WindowId window;
    WindowContext question;
    const char* button;
    const char* result;
  };
  Record("leave ", DialogPanelWindowLogic::OnLeaveLevel);
  Record("retry ", DialogPanelWindowLogic::OnRetryLevel);
  Record("yes", DialogPanelWindowLogic::OnYesButtonClicked);
  Record("no", DialogPanelWindowLogic::OnNoButtonClicked);
  const WindowId dialog = WindowId::DialogPopup, level = WindowId::QuitLevelPopup;
  // The result lists events in order: "leave yes" means the leave event came before the general
  // answer. Confirming the quit of the app has to remain the last row, because each round begins
  // by checking that no quit has been requested.
  for (const Case& each : {Case{level, Dialog_QuitLevel, "Leave", "leave yes"},
                           {level, Dialog_QuitLevel, "Play on", "no"},
                           {level, Dialog_QuitLevel, "Close", "no"},
                           {level, Dialog_RetryLevel, "Retry", "retry yes"},
                           {dialog, Dialog_NoPossibleMatchedFound, "Leave", "leave no"},
                           {dialog, Dialog_NoPossibleMatchedFound, "Close", "yes"},
                           {dialog, Dialog_ExitApp, "No", "no"},
                           {dialog, Dialog_QuitApp, "No", "no"},
                           {dialog, Dialog_QuitApp, "Yes", "yes"}}) {
    EXPECT_FALSE(world.IsQuitRequested());
    Open(each.window, Configuration::In(each.question, "dialog_retry_level_text"));
    // Checks the keys and not just the visible words, so a text without a translation entry is
    // reported by its key.
    for (const Localize* text : world.FindAll<Localize>())
      EXPECT_TRUE(Localization::Current().ExistsKey(text->key)) << text->key;
    Press(each.button);
    // Taking the record also empties it for the next row.
    EXPECT_EQ(std::exchange(events, ""), each.result) << NameOf(each.question) << " " << each.button;
    EXPECT_EQ(Top(), WindowId::Empty);
    StepSeconds(0.5f);  // so that the next press doesn't count as a double click
  }
  EXPECT_TRUE(world.IsQuitRequested());
}

TEST_F(DialogsTest, QuittingAfterLifeIsConsumedLosesLevel) {
  // With the life already spent, leaving must lead on to the lose flow, which the queued window's
  // context shows below.
  world.NewObject("Level").Add<GameFlowLogic>().lifeConsumed = true;
  Open(WindowId::QuitLevelPopup, Configuration::In(Dialog_QuitLevel, "text"));
  Tap(ButtonCalled("Left"));
  EXPECT_EQ(Top(), WindowId::QuitLevelPopup) << "a click right after the popup has opened must be ignored";
  StepSeconds(1);
  Tap(ButtonCalled("Left"));
  EXPECT_EQ(Top(), WindowId::Empty);
  // An assertion that stops the test, because the next line reads the first entry.
  ASSERT_EQ(Manager().NavigationQueue().size(), 1u);
  EXPECT_EQ(Manager().NavigationQueue()[0].target.configuration->Context, Lose_QuitLevel);
}

TEST_F(DialogsTest, OnlyGivingUpIsProtectedFromEarlyClicks) {
  Open(WindowId::DialogPopup, Configuration::In(Dialog_NoPossibleMatchedFound));
  Tap(ButtonCalled("Left"));
  EXPECT_EQ(Top(), WindowId::DialogPopup) << "a click right after the popup has opened must be ignored";
  Press("Close");
  Open(WindowId::DialogPopup, Configuration::In(Dialog_QuitApp));
  // The same immediate tap that was ignored above must work here, as this question doesn't give up
  // a level.
  Tap(ButtonCalled("Left"));
  EXPECT_EQ(Top(), WindowId::Empty);
}

TEST_F(DialogsTest, LinkOpensAfterDialogCloses) {
  Open(WindowId::DialogPopup, Configuration::In(Dialog_ExitApp, "halvix_terms"));
  // Runs at the end of window animations and fails if the address has been opened by then, so the
  // link has to come after the closing.
  Manager().OnWindowAnimationEnd.Subscribe(&listener,
                                           [&](auto&, auto) { EXPECT_TRUE(openedAddresses.empty()); });
  Press("Yes");
  EXPECT_THAT(openedAddresses, ::testing::ElementsAre("https://halvix.example/terms"));
}

TEST_F(DialogsTest, EscapeOpensAndClosesQuitDialog) {
  // A minimal place that answers yes when asked whether the back key should offer to quit.
  struct Table : Component, IBackKeyPlace {
    bool AsksToQuit() const override { return true; }
  };
  SceneObject& hub = world.NewObject("Hub");
  hub.Add<Table>(), hub.Add<Button>(), hub.Add<InputWindowNavigation>().isBackButton = true;
  Manager();
  PressEscape();
  EXPECT_TRUE(Shows("Quit the game?"));
  // The second press must close the dialog, not open another one.
  PressEscape();
  EXPECT_EQ(Top(), WindowId::Empty);
}

TEST_F(DialogsTest, SaveConflictRequiresAChoice) {
  std::vector<SelectConflictType> choices;
  DataConflict::OnSelectedData.Subscribe(&listener, [&](auto choice) { choices.push_back(choice); });
  WindowManager::Instance()->Init(WindowId::Splash);
  Open(WindowId::DataConflictPopup, Configuration::With(TwoSaves()));
  // Neither the key nor the manager's back call may dismiss the popup, since a save has to be
  // chosen.
  PressEscape();
  Manager().Back();
  EXPECT_TRUE(Shows("1240"));
  const Button& keep =
      *Manager().TopWindow()->Instance()->Child("Body/Panel/Content/Cloud/Keep")->Find<Button>();
  Tap(keep);
  EXPECT_THAT(choices, ::testing::IsEmpty()) << "a click right after the popup has opened must be ignored";
  StepSeconds(1);
  // Two taps without a step between them must still report one choice.
  Tap(keep), Tap(keep);
  Settle();
  EXPECT_THAT(choices, ::testing::ElementsAre(SelectConflictType::CLOUD));
  EXPECT_EQ(Top(), WindowId::Splash);
}

TEST_F(DialogsTest, AnnouncesTheNextPlanet) {
  PlanetUnlockedWindowLogic::OnNextPlanet.Subscribe(&listener,
                                                    [&](const std::string& map) { events += map; });
  Open(WindowId::NextPlanetPopup, Configuration::With("Vellumor"));
  EXPECT_TRUE(Shows("Vellumor"));
  Press("Onward");
  EXPECT_EQ(events, "Vellumor");
  Open(WindowId::NextPlanetPopup, Configuration::With("VaskoriumI"));
  EXPECT_TRUE(Shows("Vaskorium"));
  const Image& picture = *world.Find<PlanetUnlockedConfigurator>()->popupImage;
  // The picture is enabled some time after the popup opens. Stopping on a timeout avoids reading a
  // sprite that may not be there yet.
  ASSERT_TRUE(StepUntil([&] { return picture.IsEnabled(); }, 2));
  EXPECT_THAT(picture.sprite->path, ::testing::EndsWith("Vaskorium"));
  SavePictures("Vaskorium");
}

TEST_F(DialogsTest, PopupBlursThePopupBelow) {
  OpenScreen();
  WindowManager::Instance()->Init(WindowId::Splash);
  Open(WindowId::DataConflictPopup, Configuration::With(TwoSaves()));
  SavePictures("TwoSaves");
  // Taken before the second popup opens, as the reference for the blurred picture.
  const Picture sharp = Screen::Main().Read();
  Open(WindowId::QuitLevelPopup, Configuration::In(Dialog_RetryLevel, "dialog_retry_level_text"));
  const Picture blurred = Manager().CurrentPopup()->RenderedEffect()->Read();
  SavePictures("PopupOverPopup");

  // Measures a column through the middle of the lower popup. Blurring keeps the amount of green, but leaves
  // no sharp edges.
  const auto measure = [](const Picture& picture) {
    // green becomes the average over the rows and steepest the largest difference between
    // neighbouring rows. At a height of 1000 the rows are 600 to 849, so each adds 1/250 of its
    // green.
    float green = 0, steepest = 0;
    const int x = picture.width / 2, from = picture.height * 60 / 100, to = picture.height * 85 / 100;
    for (int y = from; y < to; ++y) {
      green += picture.At(x, y).g / static_cast<float>(to - from);
      steepest = std::max(steepest, std::abs(picture.At(x, y).g - picture.At(x, y + 1).g));
    }
    return vec2(green, steepest);
  };
  EXPECT_NEAR(measure(blurred).x, measure(sharp).x, 0.08f);
  EXPECT_LT(measure(blurred).y, measure(sharp).y / 3);
}

TEST_F(DialogsTest, ScreenStaysDarkBetweenConsecutivePopups) {
  OpenScreen();
  Camera& sky = world.NewObject("Sky").Add<Camera>();
  // With no layers this camera contributes just its white clear colour, behind everything else.
  // The pixel near the corner then tells how strongly a popup darkens the screen.
  sky.layers = 0, sky.depth = -100, sky.clearColor = WHITE;
  // Steps one frame before reading, so every call measures a new picture.
  const auto brightness = [&] { return Step(), Screen::Main().Read().At(5, 5).r; };
  WindowManager::Instance()->Init(WindowId::Empty);
  const float uncovered = brightness();
  // The popups of the first pair show a blurred picture of the screen behind them, the guide's popups only a
  // dark overlay.
  for (const auto& [first, second] : {std::pair(WindowId::DialogOkPopup, WindowId::ComingSoonPopup),
                                      {WindowId::M7VZTutorialPopup, WindowId::BoxMiddleTutorialPopup}}) {
    Open(first, Configuration::With("FIRST", "It closes"));
    const float covered = brightness();
    ASSERT_LT(covered, uncovered / 2);

    // The next popup is requested once the first is hidden, which creates the gap where the screen
    // could flash. During it, brightness must stay below the midpoint: with 1 uncovered and 0.3
    // covered, below 0.65.
    WindowManager::Instance()->OnWindowHidden.Subscribe(
        &listener, [next = second](Window&) { WindowManager::Instance()->NavigateTo(next); });
    Manager().Back();
    while (Top() != second || !Manager().IsReady()) ASSERT_LT(brightness(), (covered + uncovered) / 2);

    // Closing the last popup leaves nothing behind.
    listener.EndAllOwned();
    Manager().Back();
    EXPECT_TRUE(StepUntil([&] { return brightness() == uncovered; }, 1));
  }
}

TEST_F(DialogsTest, ClosingPopupIsHiddenBehindNextOne) {
  OpenScreen();
  Camera& sky = world.NewObject("Sky").Add<Camera>();
  sky.layers = 0, sky.depth = -100, sky.clearColor = WHITE;
  WindowManager::Instance()->Init(WindowId::Empty);
  Open(WindowId::BoxMiddleTutorialPopup, Configuration::With("FIRST", "It closes"));
  // Here the next popup is requested before the first one closes, so both overlap during the
  // change.
  Manager().NavigateTo(WindowId::DialogOkPopup);
  Manager().ClosePopup(WindowId::BoxMiddleTutorialPopup);
  for (Step(); !Manager().IsReady(); Step()) ASSERT_LT(Screen::Main().Read().At(5, 5).r, 0.6f);

  // The picture behind the new popup must be white throughout; any darker pixel would be a remnant
  // of the closing one.
  const Picture behind = Manager().CurrentPopup()->RenderedEffect()->Read();
  for (int y = 0; y < behind.height; ++y)
    for (int x = 0; x < behind.width; ++x) ASSERT_GT(behind.At(x, y).r, 0.99f) << x << " " << y;
}

TEST_F(DialogsTest, GuideStaysVisibleOnlyBetweenGuidePopups) {
  WindowManager::Instance()->Init(WindowId::Empty);
  // One guide may fade out while the next one fades in.
  const auto isGuideVisible = [&] {
    // Multiplies what each guide lets through. Alphas of 0.5 and 0.6 leave 0.5 * 0.4 = 0.2, which
    // counts as visible although neither guide would alone. Without a guide the gap stays 1.
    float gap = 1;
    for (const SceneObject* guide : FindByNameOrText(world, "M7VZ"))
      gap *= 1 - guide->FindInTree<SpriteRenderer>()->color.a;
    return gap < 0.25f;
  };
  for (const WindowId next : {WindowId::BoxMiddleTutorialPopup, WindowId::DialogOkPopup}) {
    Open(WindowId::M7VZTutorialPopup, Configuration::With("FIRST", "It closes"));
    ASSERT_TRUE(isGuideVisible());
    WindowManager::Instance()->OnWindowHidden.Subscribe(
        &listener, [next](Window&) { WindowManager::Instance()->NavigateTo(next); });
    Manager().Back();
    bool hasStayed = true;
    while (Top() != next || !Manager().IsReady()) Step(), hasStayed = hasStayed && isGuideVisible();
    // Works in both directions: before another guide popup the guide must be visible in every
    // frame, before an ordinary dialog it must have vanished at some point.
    EXPECT_EQ(hasStayed && isGuideVisible(), next == WindowId::BoxMiddleTutorialPopup);
    listener.EndAllOwned();
    Manager().Back();
    StepSeconds(1);
  }

  // A guide popup that closes below another popup must not leave the guide in front of it.
  Open(WindowId::M7VZTutorialPopup, Configuration::With("FIRST", "It closes"));
  Open(WindowId::DialogOkPopup, Configuration::With("SECOND", "It stays"));
  Manager().ClosePopup(WindowId::M7VZTutorialPopup);
  // Watches 20 frames, since the guide could also show up briefly while its popup closes.
  for (int frames = 0; frames < 20; ++frames, Step()) EXPECT_FALSE(isGuideVisible());
}

}  // namespace

}  // namespace qv
