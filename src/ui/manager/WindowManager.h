#pragma once

#include <map>

#include "core/Singleton.h"
#include "ui/manager/LastingBackdrop.h"
#include "ui/manager/WindowMemory.h"
#include "ui/manager/WindowRequest.h"

namespace qv {

class Canvas;

// Opens, replaces and closes the windows of a scene. Shows one navigation window with a stack of popups on
// top, and handles one request at a time. Requests made while it is busy are queued or dropped, depending on
// their priority. Each scene has its own manager.
//
//   auto words = WindowViewConfiguration::With(title, text);
//   WindowManager::Instance()->NavigateTo(WindowId::DialogOkPopup, words);
//
// Requests made by listeners of its events, or by a window's logic, are handled after all listeners have been
// called.
class WindowManager : public Singleton<WindowManager>, public WindowMemory {
 public:
  enum class HistoryAction { Add, NoAdd, ClearAndAdd, Trim, ClearByConfiguration };
  enum class BackResult { NavigationCantGoBack, NavigationBack, PopupCantBeDissmissed, PopupBack };

  static void Describe(ClassDescription& is);
  WindowManager() : WindowMemory(static_cast<Component&>(*this)) {}

  // Returns the scene's manager if it has been initialised, otherwise null. Never creates one.
  static WindowManager* Current() { return initializedOne.Get(); }

  // Must be called once per scene. Creates all windows and shows the first one. The backgrounds of popups are
  // captured at the size of the screen divided by effectDownSampleFactor.
  void Init(WindowId windowToStart, vec3 position = {0, 0, 0}, MemoryManagement loadStrategy = {},
            int effectDownSampleFactor = 1);
  bool Initialized() const { return Current() == this; }

  // ---- Requests ----
  // Opens a popup, or moves to a window that is connected to the current one. Only popups use the
  // configuration.
  void NavigateTo(WindowId id, std::optional<WindowViewConfiguration> configuration = std::nullopt,
                  NavigationActionPriority priority = ExecuteWhenReady);
  // Closes the top popup, or goes back one window. `force` also closes popups that can't be dismissed. A
  // request that is queued because the manager is busy is always forced.
  void Back(bool force = false, NavigationActionPriority priority = ExecuteIfReady);
  void ClosePopup(WindowId id, NavigationActionPriority priority = ExecuteWhenReady);
  // Only the topmost window can be reconfigured.
  void Reconfigure(WindowId id, const WindowViewConfiguration& configuration);

  // ---- State ----
  NavigationWindow* CurrentWindow() const { return currentWindow; }
  PopupWindow* CurrentPopup() const { return popupStack.empty() ? nullptr : popupStack.front(); }
  // Returns whether the screen is darkened by a popup, or by the backdrop of one that has just closed.
  bool IsDark() const { return CurrentPopup() || lastingBackdrop.IsThere(); }
  // Returns the top popup, or the current window if no popup is open.
  Window* TopWindow() const;
  // Returns the current window or an open popup by its id. Logs a warning and returns null if it isn't open.
  Window* GetActiveWindow(WindowId id) const;
  // Returns whether this is the current window or an open popup.
  bool IsOpen(WindowId id) const { return FindOpen(id) != nullptr; }
  // Returns the open popups, starting with the topmost.
  const std::vector<PopupWindow*>& PopupStack() const { return popupStack; }
  // Returns the visited windows, starting with the newest.
  const std::vector<WindowId>& WindowHistory() const { return history; }
  std::vector<NavigationWindow*> GetWindowHistory() const;
  const std::vector<WindowAndNavigationAction>& NavigationQueue() const { return queue; }
  bool IsAnimating() const { return isAnimating; }
  // True while the background of a popup is being captured.
  bool IsProcessingPopup() const { return isProcessingPopup; }
  bool IsReady() const override { return !IsBusy() && queue.empty(); }
  Canvas* GetCanvas() const;

  // ---- Events of all its windows ----
  Window::LogicHandler OnWindowPreShow;
  Window::LogicHandler OnWindowPreHide;
  Window::AnimationHandler OnWindowAnimationStart;
  Window::AnimationHandler OnWindowAnimationEnd;
  Window::ViewHandler OnWindowShown;
  // If the window is a popup, its instance has already been destroyed.
  Window::ViewHandler OnWindowHidden;
  Window::VisibilityHandler OnVisibilityChanged;

  // Raised with IsReady() whenever that may have changed.
  Event<bool> OnStateChanged;
  // Raised on each attempt to go back or to close a popup, with the previous and the new top window. If the
  // attempt fails, the previous window is None.
  Event<BackResult, WindowId, WindowId> OnBack;

  // Static events for objects that outlive the scene and its manager. OnAnyInitialized is raised before the
  // first window is fully shown.
  inline static Event<WindowManager&> OnAnyInitialized;
  inline static Event<bool> OnAnyStateChanged;
  inline static Event<> OnAnyDestroyed;

  void WhenDestroyed() override;

 private:
  bool IsBusy() const { return isAnimating || isProcessingPopup; }
  bool CheckInitialized() const;
  Window* FindOpen(WindowId id) const;

  // These functions show windows and handle their events. They are implemented in WindowManager.cpp.
  void ShowWindow(Window& window, bool forward, const Window* reference,
                  const std::optional<WindowViewConfiguration>& configuration);
  void SubscribeToWindowEvents(Window& window);
  void FollowWindow(Window& window, Owner* show);
  void HandleOnShown(Window& window);
  void HandleOnHidden(Window& window);
  void CheckAnimationState();
  void NotifyState();

  // These functions decide when a request is handled. They are implemented in WindowQueue.cpp.
  void Ask(WindowAndNavigationAction request, NavigationActionPriority priority, const char* what);
  bool IsChanging() const;
  void Change(const std::function<void()>& change);
  void EnqueueNavigationAction(WindowAndNavigationAction request);
  void CheckNavigationQueue();
  void ProcessNavigationAction(const WindowAndNavigationAction& request);

  // These functions carry out requests. They are implemented in WindowNavigation.cpp.
  void MoveTo(Window& window);
  void SetWindow(WindowId id, HistoryAction action);
  void ChangeHistory(WindowId id, HistoryAction action);
  void BackNavigation();
  void SetPopup(PopupWindow& popup, const std::optional<WindowViewConfiguration>& configuration);
  Routine ShowPopup(PopupWindow* popup, std::optional<WindowViewConfiguration> configuration);
  void SetClosingPopupsVisible(bool isVisible);
  void PopupBack(bool force);
  void ClosePopupInternal(PopupWindow& popup);
  void BackEvent(BackResult result, WindowId last, WindowId current);

  inline static Ref<WindowManager> initializedOne;

  NavigationWindow* currentWindow = nullptr;
  std::vector<WindowId> history;
  std::vector<PopupWindow*> popupStack;
  std::vector<WindowAndNavigationAction> queue;
  std::vector<Window*> windowsInAnimation;
  std::map<Window*, Owner> shows;  // own the subscriptions to each window until it is hidden
  LastingBackdrop lastingBackdrop;
  int effectDownsampleFactor = 1;
  bool isAnimating = false;
  bool isProcessingPopup = false;
  bool isChanging = false;
};

// Waits until the manager is ready and, if checkCurrentPopup is true, until no popup is open. Then opens the
// window.
Routine WaitUntilWindowReadyAndNavigate(WindowId nextWindow,
                                        std::optional<WindowViewConfiguration> configuration,
                                        bool checkCurrentPopup);

// Initialises the window manager in scenes where no other code does.
class InitWindowManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  WindowId initWindow = WindowId::Empty;
};

}  // namespace qv
