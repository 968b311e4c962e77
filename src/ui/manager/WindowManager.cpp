/*
 * Sets up the window manager of a scene and follows each window from being shown to being hidden.
 * ShowWindow() gets the window loaded, subscribes to its events and then shows it. The
 * subscriptions of one show share an Owner and end together when the window is hidden. Animation
 * events update the list that decides whether the manager is ready for requests, while shown and
 * hidden events start the loading and unloading of windows.
 */
#include "ui/manager/WindowManager.h"

#include "core/log/Debugger.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Canvas.h"

namespace qv {

void WindowManager::Describe(ClassDescription& is) {
  is.Named("WindowManager");
  is.Field("canvas", static_cast<Ref<SceneObject> WindowManager::*>(&WindowManager::canvasObject));
}

// If the database, the canvas or the first window is missing, the manager stays uninitialised and
// Init() can be called again. A canvas and windows that were created by then are used again.
void WindowManager::Init(WindowId windowToStart, vec3 position, MemoryManagement loadStrategy,
                         int effectDownSampleFactor) {
  if (Initialized()) return Debugger::LogWarning("Window manager already initialized. Skipping.");
  WindowManagerSettings::LoadSettings();
  const auto* database = Resources::All().Find<WindowManagerDatabase>("data/WindowManagerDatabase");
  if (!database) return LogError("Database not found please check the path: 'data/WindowManagerDatabase'");
  if (!canvasObject) {
    if (!database->canvas) return LogError("Canvas not found please check the path: '{}'", database->path);
    canvasObject = GetWorld().Instantiate(*database->canvas, &Object());
  }
  if (Windows().empty()) {
    GenerateWindowsFromDatabase(*database);
    // Owned by the manager and not by a single show, so this subscription remains when a window is
    // hidden.
    for (const auto& window : Windows())
      window->OnSettled.Subscribe(this, &WindowManager::CheckNavigationQueue);
  }
  Place().SetPosition(position);
  policy = loadStrategy;
  // The screen size is divided by this factor, so 0 and negative values become 1.
  effectDownsampleFactor = std::max(1, effectDownSampleFactor);

  Change([&] { SetWindow(windowToStart, HistoryAction::Add); });
  if (!currentWindow) return;
  // From here on, Current() returns this manager, so listeners of OnAnyInitialized can already use
  // it. While the first window is being set, Current() doesn't return it yet.
  initializedOne = this;
  OnAnyInitialized(*this);
  CheckWindowsToLoad(*currentWindow);
  CheckNavigationQueue();
}

void WindowManager::WhenDestroyed() {
  Singleton::WhenDestroyed();
  // A manager that was never initialised must not clear the reference to the one in use, or report
  // its end.
  if (!Initialized()) return;
  initializedOne = nullptr;
  OnAnyDestroyed();
}

bool WindowManager::CheckInitialized() const {
  if (!Initialized())
    Debugger::LogError("Window manager not in initialized. Please use Init() before navigating.");
  return Initialized();
}

// ---- State ----

Canvas* WindowManager::GetCanvas() const {
  return canvasObject ? canvasObject->FindInParents<Canvas>() : nullptr;
}

Window* WindowManager::TopWindow() const {
  if (CurrentPopup()) return CurrentPopup();
  return currentWindow;
}

Window* WindowManager::FindOpen(WindowId id) const {
  if (currentWindow && currentWindow->Id() == id) return currentWindow;
  const auto popup = std::ranges::find(popupStack, id, &PopupWindow::Id);
  return popup == popupStack.end() ? nullptr : *popup;
}

Window* WindowManager::GetActiveWindow(WindowId id) const {
  Window* window = FindOpen(id);
  if (!window) Debugger::LogWarning(Format("There is no active window: {}. Returning null.", NameOf(id)));
  return window;
}

std::vector<NavigationWindow*> WindowManager::GetWindowHistory() const {
  std::vector<NavigationWindow*> visited;
  // The cast isn't checked at run time, so the history must contain only ids of navigation
  // windows.
  for (WindowId id : history) visited.push_back(static_cast<NavigationWindow*>(GetWindow(id)));
  return visited;
}

void WindowManager::Reconfigure(WindowId id, const WindowViewConfiguration& configuration) {
  if (!CheckInitialized()) return;
  const char* kind = CurrentPopup() ? "popup" : "window";
  // Init() succeeds only with a current window, so there is a top window even if no popup is open.
  Window& top = *TopWindow();
  if (top.Id() != id)
    return Debugger::LogWarning(
        Format("The current {} is: {} and not {} Skipping.", kind, top.Name(), NameOf(id)));
  top.ReconfigureView(configuration);
  Debugger::LogInfo(Format("Reconfiguring {}: {}", kind, top.Name()));
}

// ---- Showing a window ----

void WindowManager::ShowWindow(Window& window, bool forward, const Window* reference,
                               const std::optional<WindowViewConfiguration>& configuration) {
  // If the window can't be loaded, nothing is subscribed and none of its events are raised for
  // this attempt.
  if (!PrepareToShow(window)) return;
  // Subscribe before the call to Show(), because events that it raises at once would be missed
  // otherwise.
  SubscribeToWindowEvents(window);
  window.Show(forward, reference, configuration);
}

void WindowManager::SubscribeToWindowEvents(Window& window) {
  Debugger::LogVerbose("Subscribing  to: " + window.Name());
  // A std::map doesn't move its elements when others are added, so the handlers below can keep
  // this pointer. The next show of the same window uses the same Owner again.
  Owner* show = &shows[&window];
  FollowWindow(window, show);
  // std::ref passes on the manager's event itself and not a copy, so listeners that join later are
  // called too.
  window.OnPreShowExternal.Subscribe(show, std::ref(OnWindowPreShow));
  window.OnPreHideExternal.Subscribe(show, std::ref(OnWindowPreHide));
  window.OnAnimationStartExternal.Subscribe(show, std::ref(OnWindowAnimationStart));
  window.OnAnimationEndExternal.Subscribe(show, std::ref(OnWindowAnimationEnd));
  window.OnShowExternal.Subscribe(show, std::ref(OnWindowShown));
  window.OnVisibilityChangedExternal.Subscribe(show, std::ref(OnVisibilityChanged));
  // Tells the listeners first, then ends all subscriptions of this show, including this one.
  // Without that, the next show would add a second set and each event would be handled twice.
  window.OnHideExternal.Subscribe(show, [this, show](Window& hidden) {
    OnWindowHidden(hidden);
    Debugger::LogVerbose("Unsubscribing  to: " + hidden.Name());
    show->EndAllOwned();
  });
}

void WindowManager::FollowWindow(Window& window, Owner* show) {
  window.OnPreShowWindowManager.Subscribe(show, [](Window& told, bool forward) {
    Debugger::LogDebug(Format("Window: {} OnEnter, forward context: {}", told.Name(), forward));
  });
  window.OnPreHideWindowManager.Subscribe(show, [](Window& told, bool forward) {
    Debugger::LogDebug(Format("Window: {} OnExit, forward context: {}", told.Name(), forward));
  });
  window.OnVisibilityChangedWindowManager.Subscribe(show, [](Window& told, WindowVisibility visibility) {
    Debugger::LogDebug(Format("Window visibility changed: {} {}", told.Name(), NameOf(visibility)));
  });
  window.OnAnimationStartWindowManager.Subscribe(show, [this](Window& told, GUIAnimationContext context) {
    // A loop isn't counted, because the manager would stay busy for as long as it runs, and
    // requests would have to wait.
    if (context != GUIAnimationContext::Loop) windowsInAnimation.push_back(&told);
    CheckAnimationState();
  });
  window.OnAnimationEndWindowManager.Subscribe(show, [this](Window& told, GUIAnimationContext) {
    std::erase(windowsInAnimation, &told);
    CheckAnimationState();
  });
  window.OnShowWindowManager.Subscribe(show, [this](Window& told) { HandleOnShown(told); });
  window.OnHideWindowManager.Subscribe(show, [this](Window& told) { HandleOnHidden(told); });
}

void WindowManager::HandleOnShown(Window& window) {
  Debugger::LogDebug("Window showed: " + window.Name());
  lastingBackdrop.Drop();
  // The shown window may be a popup, but what to keep and load depends on the navigation window
  // below it. That window must already be set when a window reports that it is shown.
  CheckWindowsToKeepInMemory(*currentWindow);
  CheckWindowsToLoad(*currentWindow);
}

void WindowManager::HandleOnHidden(Window& window) {
  Debugger::LogDebug("Window hided: " + window.Name());
  // A popup loses its instance each time it is hidden, and gets a new one from its template when
  // it is next shown. A navigation window keeps its instance here unless its data asks for a
  // reset.
  if (window.Data().windowType == WindowType::Popup) return UnLoadWindow(window);
  if (!window.Data().resetAtHide) return;
  ReloadWindow(window);
  window.PostReload();
}

void WindowManager::CheckAnimationState() {
  isAnimating = !windowsInAnimation.empty();
  NotifyState();
}

// Raises both events on each call, even if the value is the same as before. IsReady() is asked
// again for the second event, so it includes changes made by listeners of the first.
void WindowManager::NotifyState() {
  OnAnyStateChanged(IsReady());
  OnStateChanged(IsReady());
}

Routine WaitUntilWindowReadyAndNavigate(WindowId nextWindow,
                                        std::optional<WindowViewConfiguration> configuration,
                                        bool checkCurrentPopup) {
  // Looks up the manager at each check, because there may be none yet, or another one after a
  // change of scene.
  const auto isFree = [checkCurrentPopup] {
    const WindowManager* manager = WindowManager::Current();
    return manager && manager->IsReady() && !(checkCurrentPopup && manager->CurrentPopup());
  };
  co_await Until(isFree);
  // The wait ends only once a manager exists, so the result of Current() isn't checked again.
  WindowManager::Current()->NavigateTo(nextWindow, std::move(configuration), ExecuteIfReady);
}

void InitWindowManager::Describe(ClassDescription& is) {
  is.Named("InitWindowManager");
  is.Field("initWindow", &InitWindowManager::initWindow);
}

void InitWindowManager::WhenStarted() {
  WindowManager::Instance()->Init(initWindow, {0, 10000, 0});
  // Set after Init(), so this limit doesn't yet apply to messages logged during the setup. It
  // affects all users of Debugger, not only the window manager.
  Debugger::MinimumLevel = LogLevel::Error;
}

}  // namespace qv
