#pragma once

#include <map>

#include "core/Singleton.h"
#include "ui/manager/LastingBackdrop.h"
#include "ui/manager/WindowMemory.h"
#include "ui/manager/WindowRequest.h"

namespace qv {

class Canvas;

// Opens, replaces and closes the windows of a scene. It shows one navigation window and a stack of popups
// over it, and does one thing at a time: what is asked for while it is busy waits or is dropped, by its
// priority. Each scene has its own.
//
//   auto words = WindowViewConfiguration::With(title, text);
//   WindowManager::Instance()->NavigateTo(WindowId::DialogOkPopup, words);
//
// A request from within one of its events, or from a window's logic, is served once all have heard that
// event.
class WindowManager : public Singleton<WindowManager>, public WindowMemory {
 public:
  enum class HistoryAction { Add, NoAdd, ClearAndAdd, Trim, ClearByConfiguration };
  enum class BackResult { NavigationCantGoBack, NavigationBack, PopupCantBeDissmissed, PopupBack };

  static void Describe(ClassDescription& is);
  WindowManager() : WindowMemory(static_cast<Component&>(*this)) {}

  // The scene's manager if it has been initialised, else null; never makes one.
  static WindowManager* Current() { return initializedOne.Get(); }

  // Once a scene: builds its windows and shows the first. Backgrounds of popups are taken at the screen's
  // size divided by the factor.
  void Init(WindowId windowToStart, vec3 position = {0, 0, 0}, MemoryManagement loadStrategy = {},
            int effectDownSampleFactor = 1);
  bool Initialized() const { return Current() == this; }

  // ---- Requests ----
  // Opens a popup, or moves to a window that the current one is connected to; only popups are configured.
  void NavigateTo(WindowId id, std::optional<WindowViewConfiguration> configuration = std::nullopt,
                  NavigationActionPriority priority = ExecuteWhenReady);
  // Closes the top popup, or goes back one window. One that had to wait its turn is forced.
  void Back(bool force = false, NavigationActionPriority priority = ExecuteIfReady);
  void ClosePopup(WindowId id, NavigationActionPriority priority = ExecuteWhenReady);
  // Only the topmost window can be configured anew.
  void Reconfigure(WindowId id, const WindowViewConfiguration& configuration);

  // ---- How things stand ----
  NavigationWindow* CurrentWindow() const { return currentWindow; }
  PopupWindow* CurrentPopup() const { return popupStack.empty() ? nullptr : popupStack.front(); }
  // The screen is still dark behind a popup, or just after it.
  bool IsDark() const { return CurrentPopup() || lastingBackdrop.IsThere(); }
  // The current popup, else the current window.
  Window* TopWindow() const;
  // The current window or an open popup; else null, with a warning.
  Window* GetActiveWindow(WindowId id) const;
  // The same question without the warning.
  bool IsOpen(WindowId id) const { return FindOpen(id) != nullptr; }
  // The topmost first.
  const std::vector<PopupWindow*>& PopupStack() const { return popupStack; }
  // The newest first.
  const std::vector<WindowId>& WindowHistory() const { return history; }
  std::vector<NavigationWindow*> GetWindowHistory() const;
  const std::vector<WindowAndNavigationAction>& NavigationQueue() const { return queue; }
  bool IsAnimating() const { return isAnimating; }
  // The background of a popup is being taken.
  bool IsProcessingPopup() const { return isProcessingPopup; }
  bool IsReady() const override { return !IsBusy() && queue.empty(); }
  Canvas* GetCanvas() const;

  // ---- What any of its windows tells ----
  Window::LogicHandler OnWindowPreShow;
  Window::LogicHandler OnWindowPreHide;
  Window::AnimationHandler OnWindowAnimationStart;
  Window::AnimationHandler OnWindowAnimationEnd;
  Window::ViewHandler OnWindowShown;
  // A popup has lost its instance by then.
  Window::ViewHandler OnWindowHidden;
  Window::VisibilityHandler OnVisibilityChanged;

  // With IsReady, whenever that may have changed.
  Event<bool> OnStateChanged;
  // After each going back and each closing: with the window that was on top, and the one that is.
  Event<BackResult, WindowId, WindowId> OnBack;

  // For those who outlive the scene: a manager begins, before it shows its first window; its state; its end.
  inline static Event<WindowManager&> OnAnyInitialized;
  inline static Event<bool> OnAnyStateChanged;
  inline static Event<> OnAnyDestroyed;

  void WhenDestroyed() override;

 private:
  bool IsBusy() const { return isAnimating || isProcessingPopup; }
  bool CheckInitialized() const;
  Window* FindOpen(WindowId id) const;

  // WindowManager.cpp: showing a window and hearing of it.
  void ShowWindow(Window& window, bool forward, const Window* reference,
                  const std::optional<WindowViewConfiguration>& configuration);
  void SubscribeToWindowEvents(Window& window);
  void FollowWindow(Window& window, Owner* show);
  void HandleOnShown(Window& window);
  void HandleOnHidden(Window& window);
  void CheckAnimationState();
  void TellState();

  // WindowQueue.cpp: when a request is served.
  void Ask(WindowAndNavigationAction request, NavigationActionPriority priority, const char* what);
  bool IsChanging() const;
  void Change(const std::function<void()>& change);
  void EnqueueNavigationAction(WindowAndNavigationAction request);
  void CheckNavigationQueue();
  void ProcessNavigationAction(const WindowAndNavigationAction& request);

  // WindowNavigation.cpp: what it does.
  void MoveTo(Window& window);
  void SetWindow(WindowId id, HistoryAction action);
  void ChangeHistory(WindowId id, HistoryAction action);
  void BackNavigation();
  void SetPopup(PopupWindow& popup, const std::optional<WindowViewConfiguration>& configuration);
  Routine ShowPopup(PopupWindow* popup, std::optional<WindowViewConfiguration> configuration);
  void ShowWhatGoes(bool isInSight);
  void PopupBack(bool force);
  void ClosePopupInternal(PopupWindow& popup);
  void BackEvent(BackResult result, WindowId last, WindowId current);

  inline static Ref<WindowManager> initializedOne;

  NavigationWindow* currentWindow = nullptr;
  std::vector<WindowId> history;
  std::vector<PopupWindow*> popupStack;
  std::vector<WindowAndNavigationAction> queue;
  std::vector<Window*> windowsInAnimation;
  std::map<Window*, Owner> shows;  // what listens to each window until it has hidden
  LastingBackdrop lastingBackdrop;
  int effectDownsampleFactor = 1;
  bool isAnimating = false;
  bool isProcessingPopup = false;
  bool isChanging = false;
};

// Waits until the manager is ready and, if wanted, no popup is open; then opens the window.
Routine WaitUntilWindowReadyAndNavigate(WindowId nextWindow,
                                        std::optional<WindowViewConfiguration> configuration,
                                        bool checkCurrentPopup);

// Begins the windows of a scene that has no other root to do it.
class InitWindowManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  WindowId initWindow = WindowId::Empty;
};

}  // namespace qv
