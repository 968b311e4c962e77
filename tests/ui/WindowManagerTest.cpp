/*
 * Drives the window manager with a small database of its own and checks which windows are open,
 * loaded and in the history. A test first adjusts the records, then calls Begin, since the manager
 * is set up there, and then sends requests. Requests take several frames because of animations, so
 * most tests let the manager settle before they look; those about queues, locks and timing look on
 * purpose while it is still busy. Later tests cover memory policies, input locks, scene changes
 * and long random sequences of requests.
 */
#include "core/AudioEventsBroadcaster.h"
#include "core/utils/QuorvaneUtils.h"
#include "data/BlackBoard.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Image.h"
#include "support/WindowTest.h"
#include "ui/input/GUIInput.h"
#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using Animation = GUIAnimationContext;
using Result = WindowManager::BackResult;

// A to D are screens, in the order of their levels. P, Q and R are popups: a plain one, one with a
// background, and one that has no animations and cannot be dismissed.
constexpr WindowId A = WindowId::HomeMain, B = WindowId::BrivoBayMain, C = WindowId::GameMain,
                   D = WindowId::EventMain, P = WindowId::PausePopup, Q = WindowId::ShopPopup,
                   R = WindowId::WinPopup;

class WindowManagerTest : public WindowTest {
 protected:
  // Registers the database before any test body runs, so that tests can still change records ahead
  // of Begin. The connections are one-sided where it matters: C leads to D, but D leads only to B,
  // and A and D are not connected at all.
  WindowManagerTest() {
    auto made = std::make_unique<WindowManagerDatabase>();
    // Ownership moves to the resources below, so the plain pointer has to be taken first.
    database = made.get();
    database->canvas = FindTemplate("templates/windows/base/canvas");
    Resources::All().Add("data/WindowManagerDatabase", std::move(made));
    // Popups are built from this template, so they all carry the logic component, whose exit event
    // one test listens for.
    FindTemplate("templates/windows/base/panel")->Add<QuorvaneWindowLogic>();

    AddScreen(A, 0, {B, C});
    AddScreen(B, 1, {A, C});
    AddScreen(C, 2, {A, B, D});
    AddScreen(D, 3, {B});
    for (WindowId id : {P, Q, R}) Add(id, "panel");
    Record(Q).effect = "templates/windows/base/blur";
    Record(R).animations.clear();
    Record(R).canBeDismissed = false;
  }

  // The reference points into a vector and holds only until the next record is added. Fill it in
  // at once, or look it up later with Record.
  WindowData& Add(WindowId id, const std::string& base) {
    WindowData& record = database->WindowsData.emplace_back();
    record.windowId = id;
    record.templatePath = "templates/windows/base/" + base;
    return record;
  }
  void AddScreen(WindowId id, int level, std::vector<WindowId> connections) {
    WindowData& record = Add(id, "screen");
    record.windowType = WindowType::Navigation;
    record.level = level;
    record.connections = std::move(connections);
  }
  // The id must have been added before, as the result of the search is used without a check.
  WindowData& Record(WindowId id) {
    return *std::ranges::find(database->WindowsData, id, &WindowData::windowId);
  }

  // Starts the manager with its first screen and waits until that is shown. Changes to records
  // that matter for the start must come earlier.
  void Begin(WindowId first = A, MemoryManagement policy = {}) {
    WindowManager::Instance()->Init(first, {0, 10000, 0}, policy);
    Settle();
  }
  // Ids of the open popups, the topmost first: opening P and then Q gives {Q, P}.
  std::vector<WindowId> Popups() {
    std::vector<WindowId> ids;
    for (const PopupWindow* popup : Manager().PopupStack()) ids.push_back(popup->Id());
    return ids;
  }
  // Follows the order of the manager's windows, not the order of loading, so expected lists go
  // from A to R.
  std::vector<WindowId> Loaded() {
    std::vector<WindowId> ids;
    for (const auto& window : Manager().Windows())
      if (window->IsLoaded()) ids.push_back(window->Id());
    return ids;
  }
  // Takes the first button found in the top window, which therefore must exist and be loaded.
  static Button& CloseButton() { return *Manager().TopWindow()->Instance()->FindInTree<Button>(); }
  static bool IsInputFree() { return InputManager::Instance()->LockedContexts().empty(); }

  // Appends a word and a space to `heard` whenever the event is raised, ignoring the arguments.
  // This turns events of different types into one sequence that can be compared as text.
  template <class... Args>
  void Note(const std::string& what, Event<Args...>& event) {
    event.Subscribe(&listener, [this, what](Args...) { heard += what + " "; });
  }

  WindowManagerDatabase* database;
  std::string heard;
  // Comes after `heard`, to which the callbacks write, and so is destroyed before it.
  Owner listener;
};

// Within a step the manager's listeners (M) come first, then the window's logic (L), then others
// (E). Hiding ends differently: logic is told before the manager, so that it still finds the
// window active.
TEST_F(WindowManagerTest, RaisesEventsInThreeTiers) {
  Begin();
  Window& popup = *Manager().GetWindow(P);
  const auto noteTiers = [&](const std::string& what, auto& manager, auto& logic, auto& others) {
    Note(what + ":M", manager), Note(what + ":L", logic), Note(what + ":E", others);
  };
  noteTiers("preShow", popup.OnPreShowWindowManager, popup.OnPreShowLogic, popup.OnPreShowExternal);
  noteTiers("preHide", popup.OnPreHideWindowManager, popup.OnPreHideLogic, popup.OnPreHideExternal);
  noteTiers("start", popup.OnAnimationStartWindowManager, popup.OnAnimationStartLogic,
            popup.OnAnimationStartExternal);
  noteTiers("end", popup.OnAnimationEndWindowManager, popup.OnAnimationEndLogic,
            popup.OnAnimationEndExternal);
  noteTiers("shown", popup.OnShowWindowManager, popup.OnShowLogic, popup.OnShowExternal);
  noteTiers("hidden", popup.OnHideWindowManager, popup.OnHideLogic, popup.OnHideExternal);
  Note("visibility", Manager().OnVisibilityChanged);
  Note("back", Manager().OnBack);
  Note("sound", AudioEventsBroadcaster::OnAudioEvent);
  Note("OnExitAnimationEnded", QuorvaneWindowLogic::OnExitAnimationEnded);
  // Runs in the logic tier, where the window must still be active. By the time of the manager's
  // own OnWindowHidden it has already been unloaded.
  popup.OnHideLogic.Subscribe(&listener, [](Window& hidden) { EXPECT_TRUE(hidden.IsActive()); });
  Manager().OnWindowHidden.Subscribe(&listener, [](Window& hidden) { EXPECT_FALSE(hidden.IsLoaded()); });

  Open(P);
  EXPECT_EQ(std::exchange(heard, ""),
            "visibility preShow:M preShow:L preShow:E start:M start:L sound start:E end:M end:L end:E "
            "shown:M shown:L shown:E ");
  Manager().Back();
  Settle();
  // "back" is heard once the exit animation has started, not when it ends, so listeners of OnBack
  // can still meet the closing popup.
  EXPECT_EQ(heard,
            "visibility preHide:M preHide:L sound preHide:E start:M start:L start:E back "
            "end:M end:L OnExitAnimationEnded end:E hidden:L hidden:M hidden:E ");
}

TEST_F(WindowManagerTest, GoesBackByHistoryOrElseByConnections) {
  struct Case {
    // Screens in the order in which they are visited, while the history below starts with the
    // newest. For {A, B, C} the history before going back is {C, B, A}, and {B, A} remains.
    std::vector<WindowId> way;
    std::vector<WindowId> historyAfterBack;
  };
  for (const Case& each : {Case{{A, B, C}, {B, A}},
                           {{A, C}, {A}},
                           {{C}, {B}},              // no earlier screen: takes the next lower level
                           {{A, B, C, B}, {A}},     // leaves the loop for the screen before it
                           {{B, C, D}, {B}},        // skips C, which is not connected to D
                           {{B, A, C, B}, {A, B}},  // B came first: takes A from the rest of the history
                           {{A}, {A}}}) {
    // History outlasts a single navigation, so each case needs a manager of its own.
    Restart();
    Begin(each.way.front());
    for (WindowId id : std::span(each.way).subspan(1)) Open(id);
    Manager().Back();
    Settle();
    EXPECT_EQ(Manager().WindowHistory(), each.historyAfterBack);
    // Under the default policy the screen that was left must not stay in memory.
    EXPECT_THAT(Loaded(), ElementsAre(each.historyAfterBack.front()));
  }
}

// P may open only over B, and Q anywhere but over B. Entering B clears the history, and B cannot
// be left by going back.
TEST_F(WindowManagerTest, RejectsForbiddenNavigation) {
  Record(B).cantGoBack = Record(B).clearHistory = true;
  Record(P).allowedWindows = Record(Q).forbiddenWindows = {B};
  Begin();
  std::vector<Result> results;
  Manager().OnBack.Subscribe(&listener,
                             [&](Result result, WindowId, WindowId) { results.push_back(result); });

  ExpectError("EventMain is not connected to HomeMain");
  // From A, D is not connected and P is not allowed. B opens, Q is forbidden there, P and R open,
  // and the last P is ignored because it is already open. This leaves R above P.
  for (WindowId id : {D, P, B, Q, P, R, P}) Open(id);
  EXPECT_THAT(Popups(), ElementsAre(R, P));
  EXPECT_THAT(Manager().WindowHistory(), ElementsAre(B));
  // Unforced, R refuses to close; forced, it closes. P then closes without force. Force does not
  // help with B, which has no way back.
  for (bool force : {false, true, false, true}) Manager().Back(force), Settle();
  EXPECT_THAT(results, ElementsAre(Result::PopupCantBeDissmissed, Result::PopupBack, Result::PopupBack,
                                   Result::NavigationCantGoBack));
}

// The first request makes the manager busy, and the rest arrive before any frame has run.
// ExecuteIfReady drops a request at such a time, so B is never shown and A is still the current
// screen at the end.
TEST_F(WindowManagerTest, QueuesOrDropsRequestsWhileBusy) {
  Begin();
  Manager().NavigateTo(P);
  Manager().NavigateTo(B, std::nullopt, ExecuteIfReady);
  Manager().ClosePopup(Q);  // Q is not open, so this has no effect and blocks nothing
  for (int number : {1, 1, 2}) Manager().NavigateTo(R, WindowViewConfiguration::With(number, "text"));
  Manager().Back(false, ExecuteWhenReady);  // has to wait, so it is forced and closes even R
  Manager().NavigateTo(Q);
  EXPECT_EQ(Manager().NavigationQueue().size(), 5u);
  EXPECT_FALSE(IsInputFree());
  Settle();
  // The queued Back takes away just R and leaves P, then Q opens on top.
  EXPECT_THAT(Popups(), ElementsAre(Q, P));
  EXPECT_EQ(Manager().CurrentWindow()->Id(), A);
  EXPECT_TRUE(IsInputFree());
}

TEST_F(WindowManagerTest, ListenersMayReopenClosingPopup) {
  Begin();
  Open(P);
  // Subscribed after P has opened, so the first animation to end is the exit of P. The request is
  // made in the middle of closing and must still be accepted, although it asks for the very popup
  // that is closing.
  Subscription once = Manager().OnWindowAnimationEnd.Subscribe(&listener, [&](Window&, Animation) {
    Manager().NavigateTo(P, std::nullopt, ExecuteIfReady);
    // Without this, the end of later animations would ask for P again and it could not be closed
    // for good.
    once.End();
  });
  Press("Close");
  ASSERT_THAT(Popups(), ElementsAre(P));
  StepSeconds(0.5f);  // so that the presses count as two clicks
  Press("Close");
  EXPECT_THAT(Popups(), IsEmpty());
}

// A popup without a template is given up, while a wrong effect or an animator without a graph
// still lets the window open. In all three cases the lock taken for the navigation must be
// released.
TEST_F(WindowManagerTest, DamagedWindowsDoNotLockInput) {
  Record(P).templatePath = "templates/nothing";
  Record(Q).effect = "templates/no effect";
  // The screens A to D share this template, so this affects the first screen as well as B.
  FindTemplate<Animator>("templates/windows/base/screen")->graph = nullptr;
  ExpectError("PausePopup has no template");
  ExpectError("is not a screen effect");
  Begin();
  for (WindowId id : {P, B, Q}) Open(id);
  EXPECT_THAT(Popups(), ElementsAre(Q));
  EXPECT_THAT(Loaded(), ElementsAre(B, Q));
  EXPECT_TRUE(IsInputFree());
}

// The number after Entry is a delay in seconds, during which P is already open but invisible. The
// record of B applies only when coming from C, so arriving from A plays nothing.
TEST_F(WindowManagerTest, PlaysAnimationsAccordingToRecords) {
  Record(P).animations = {{Animation::Entry, 2}};
  Record(Q).animations = {{Animation::Entry, 0, -1}};
  Record(B).animations = {{Animation::Entry, 0, 0.25f, C}};  // only plays on the way from C
  Begin();
  Manager().NavigateTo(B);
  EXPECT_EQ(Manager().CurrentWindow()->CurrentAnimation(), Animation::None);
  Settle();

  const auto alpha = [] { return Manager().TopWindow()->Instance()->Find<CanvasGroup>()->alpha; };
  Manager().NavigateTo(P);
  StepSeconds(1.9f);
  EXPECT_EQ(alpha(), 0);
  // Now 2.2 seconds have passed: the delay is over, but the animation itself is still running. At
  // 2.3 seconds the manager must be ready.
  StepSeconds(0.3f);
  EXPECT_FALSE(Manager().IsReady());
  StepSeconds(0.1f);
  EXPECT_TRUE(Manager().IsReady());

  Manager().NavigateTo(Q);
  // A negative third value means that no time is spent on the animation: a few frames are enough,
  // and the window must still end up fully visible.
  Step(3);
  EXPECT_TRUE(Manager().IsReady());
  EXPECT_EQ(alpha(), 1);
}

TEST_F(WindowManagerTest, KeepsWindowsAccordingToMemoryPolicy) {
  using enum WindowCategory;
  // The entry None must be passed over and not be taken for a window to load.
  Record(B).specificPreload = {WindowId::None, P};
  // The expected windows are those in memory while B is shown. Connected adds A and C, the
  // neighbours of B, and B itself is always kept.
  const std::pair<MemoryManagement, std::vector<WindowId>> cases[] = {{{None}, {B}},
                                                                      {{Specific}, {B, P}},
                                                                      {{Connected}, {A, B, C}},
                                                                      {{All}, {A, B, C, D, P, Q, R}},
                                                                      {{Specific, 0.1f}, {B, P}}};
  for (const auto& [policy, loaded] : cases) {
    Restart();
    Begin(A, policy);
    Open(B);
    // With a delay, the old screen A outlives the navigation for a moment. Unloading then runs
    // before preloading, so that memory is freed before more is taken, and each happens once.
    if (policy.Delay > 0) {
      EXPECT_THAT(Loaded(), ElementsAre(A, B));
      Note("loaded", Manager().OnPreloadDaemonCicleFinish);
      Note("unloaded", Manager().OnPostUnloadDaemonCicleFinish);
      StepSeconds(0.5f);
      EXPECT_EQ(heard, "unloaded loaded ");
    }
    EXPECT_EQ(Loaded(), loaded);
  }
}

// Three separate ways to lock input must all stop the close button of a popup.
TEST_F(WindowManagerTest, EachLockDisablesButtons) {
  using Act = std::function<void()>;
  const auto internet = InputManagerLockContext::CheckingInternet;
  const std::pair<Act, Act> locks[] = {{[&] { InputManager::Instance()->AddLockContext(internet); },
                                        [&] { InputManager::Instance()->RemoveLockContext(internet); }},
                                       {[] { BlackBoard::Instance()->LockEventSystem(); },
                                        [] { BlackBoard::Instance()->UnlockEventSystem(); }},
                                       {[] { QuorvaneUtils::Instance()->LockInput(true); },
                                        [] { QuorvaneUtils::Instance()->UnlockInput(true); }}};
  Begin();
  for (const auto& [lock, unlock] : locks) {
    Open(P);
    // Locks twice but unlocks once below: locks do not count, so one release must be enough.
    lock(), lock();
    Press("Close");
    ASSERT_EQ(Top(), P);
    unlock();
    StepSeconds(0.5f);  // so that the presses count as two clicks
    Press("Close");
    ASSERT_EQ(Top(), A);
    // Keeps the last press of this round apart from the first press of the next one.
    StepSeconds(0.5f);
  }
}

// The scene changes while one lock is set by hand and another belongs to a navigation that is
// still running. Neither may survive, since whatever would have released them is gone.
TEST_F(WindowManagerTest, SceneChangeUnlocksInput) {
  Begin();
  InputManager::Instance()->AddLockContext(InputManagerLockContext::MapFlowAction);
  Manager().NavigateTo(P);
  // Accepts the scene without building anything in it.
  world.buildScene = [](Scene&) { return true; };
  world.LoadScene("next");
  Step();
  EXPECT_TRUE(IsInputFree());
  Begin();
  Manager().NavigateTo(P);
  // The manager must also work in the new scene, where a navigation locks the input again.
  EXPECT_FALSE(IsInputFree());
}

// Neither P nor R has animations here, so a popup closes at once. One key press must still not
// reach the popup below it, whichever of the two is on top.
TEST_F(WindowManagerTest, EscapeClosesOnePopup) {
  Record(R).canBeDismissed = true;
  Record(P).animations.clear();
  Begin();
  for (auto order : {std::pair(P, R), std::pair(R, P)}) {
    Open(order.first), Open(order.second);
    PressEscape();
    EXPECT_EQ(Top(), order.first);
    PressEscape();
  }
}

// The manager is ready as soon as P is open, but the coroutine goes on waiting, because a popup
// still covers the screen. R follows within two frames of P being closed.
TEST_F(WindowManagerTest, CoroutineWaitsForLastPopupToClose) {
  Begin();
  Open(P);
  Manager().Start(WaitUntilWindowReadyAndNavigate(R, std::nullopt, true));
  Step(5);
  EXPECT_EQ(Top(), P);
  Press("Close");
  Step(2);
  EXPECT_THAT(Popups(), ElementsAre(R));
}

// Requests also come from within the manager's own events, and while the game is paused.
TEST_F(WindowManagerTest, RandomRequestsNeverLeaveItStuck) {
  // Lets every screen lead to all others, so that few random requests are refused. The loop below
  // takes each screen's own id out of its list again.
  Record(D).connections = {A, B, C};
  Record(A).connections = Record(B).connections = Record(C).connections = {A, B, C, D};
  for (WindowId id : {A, B, C}) std::erase(Record(id).connections, id);
  Record(D).animations.clear();
  Begin();
  // A fixed seed repeats the same sequence in each run, so a failure can be reproduced.
  Random random(7);
  const auto ask = [&] {
    // Popups are listed twice and so make up six of the ten entries. The upper bound of Range is
    // exclusive, which keeps the index within the array.
    const WindowId id =
        std::array{A, B, C, D, P, Q, R, P, Q, R}[static_cast<std::size_t>(random.Range(0, 10))];
    // Two of three requests are dropped when the manager is busy, and the third has to wait in the
    // queue.
    const auto priority = random.Range(0, 3) ? ExecuteIfReady : ExecuteWhenReady;
    const int kind = random.Range(0, 4);
    if (kind == 0) return Manager().Back(random.Range(0, 2), priority);
    if (kind == 1) return Manager().ClosePopup(id, priority);
    Manager().NavigateTo(id, std::nullopt, priority);
  };
  // Requests made inside an event cause more events. Asking in only one of 16 cases lets such
  // chains die out, so that the manager can come to rest.
  const auto askSometimes = [&](auto&&...) {
    if (random.Range(0, 16) == 0) ask();
  };
  const auto hear = [&](auto&... events) { (events.Subscribe(&listener, askSometimes), ...); };
  WindowManager& manager = Manager();
  hear(manager.OnWindowPreShow, manager.OnWindowPreHide, manager.OnWindowAnimationStart,
       manager.OnWindowAnimationEnd, manager.OnWindowShown, manager.OnWindowHidden,
       manager.OnVisibilityChanged, manager.OnBack, manager.OnStateChanged);

  frameTime = 0.1f;
  for (int round = 0; round < 150; ++round) {
    // Time stands still in even rounds and runs in odd ones. The manager has to settle in both, so
    // its animations must not depend on the game's time.
    world.clock.timeScale = static_cast<float>(round % 2);
    for (int i = 0; i < 20; ++i) {
      // Of eight values, five send a request, one presses Escape and two run a frame. Several
      // requests therefore often meet within one frame.
      const int kind = random.Range(0, 8);
      if (kind < 5) ask();
      if (kind == 5) world.Get<Touch>().FeedKey(Touch::ESCAPE);
      if (kind > 5) Step();
      if (kind == 7 && manager.CurrentPopup() && manager.CurrentPopup()->IsActive()) {
        // The first tap may close the popup and destroy the button, so the reference is tested
        // again before the second tap.
        const Ref<Button> close = CloseButton();
        for (int tap = 0; tap < 2 && close; ++tap) Tap(*close);
      }
    }
    // Once at rest, no lock may remain, the history must start with the current screen, and
    // exactly the open windows may be active. A popup on top must also have a working close
    // button.
    ASSERT_TRUE(Settle());
    ASSERT_TRUE(IsInputFree());
    ASSERT_EQ(manager.WindowHistory().front(), manager.CurrentWindow()->Id());
    for (const auto& window : manager.Windows()) ASSERT_EQ(window->IsActive(), manager.IsOpen(window->Id()));
    if (manager.CurrentPopup()) ASSERT_TRUE(CloseButton().IsInteractable());
  }
}

// Get reports an error and returns null for a wrong type or an index past the end, while Find
// returns null silently. Types must match exactly: 3 was given as an int and is not converted to
// float.
TEST_F(WindowManagerTest, ReportsMissingAndWrongParameters) {
  struct Incomparable {};
  const auto given = WindowViewConfiguration::With("text", 3, std::vector<Incomparable>());
  EXPECT_EQ(*given.Get<std::string>(0), "text");
  EXPECT_EQ(given.Find<float>(1), nullptr);
  EXPECT_EQ(given, WindowViewConfiguration(given));
  // The last parameter has no operator==, so its content cannot be compared. A copy still counts
  // as equal, but a configuration built anew from the same values does not.
  EXPECT_NE(given, WindowViewConfiguration::With("text", 3, std::vector<Incomparable>()));
  ExpectError("parameter 1, but got another type");
  ExpectError("parameter 3, but got none");
  // The first call has to return null for the second to run at all, so both expected errors appear
  // only if both calls fail.
  EXPECT_FALSE(given.Get<float>(1) || given.Get<int>(3));
}

}  // namespace

}  // namespace qv
