/*
 * Accepts requests to open a window, go back or close a popup, and carries them out one after
 * another. NavigateTo, Back and ClosePopup validate a request and pass it to Ask, which drops it,
 * queues it or runs it at once. Change marks the time in which a request runs, so that further
 * requests made by it wait in `queue`. CheckNavigationQueue then works through them in order.
 */
#include "core/log/Debugger.h"
#include "platform/describe/EnumNames.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void WindowManager::NavigateTo(WindowId id, std::optional<WindowViewConfiguration> configuration,
                               NavigationActionPriority priority) {
  if (!CheckInitialized()) return;
  Debugger::LogDebug(Format("Navigate to: {} with priority: {}", NameOf(id), NameOf(priority)));
  Window* window = GetWindow(id);
  if (!window) return;
  const bool isPopup = window->Data().windowType == WindowType::Popup;
  if (window == CurrentPopup() || window == currentWindow)
    return Debugger::LogWarning(
        Format("Window manager is already in {}: {}. Skipping.", isPopup ? "popup" : "window", NameOf(id)));
  Ask({NavigationAction::NavigateTo, {window, std::move(configuration)}}, priority,
      isPopup ? "popup" : "navigation");
}

void WindowManager::Back(bool force, NavigationActionPriority priority) {
  // While the manager is busy, `force` is set now, so a queued Back will also close a popup that
  // can't be dismissed.
  if (CheckInitialized()) Ask({NavigationAction::Back, {}, force || IsBusy()}, priority, "back");
}

void WindowManager::ClosePopup(WindowId id, NavigationActionPriority priority) {
  if (!CheckInitialized()) return;
  auto* popup = dynamic_cast<PopupWindow*>(GetWindow(id));
  // Also reached for an unknown id, since casting null gives null. ProcessNavigationAction relies
  // on this check.
  if (!popup) return Debugger::LogWarning(NameOf(id) + " isn't a popup. Skipping close.");
  Debugger::LogDebug(Format("Close popup: {} with priority: {}", NameOf(id), NameOf(priority)));
  Ask({NavigationAction::ClosePopup, {popup}}, priority, "closing popup");
}

void WindowManager::Ask(WindowAndNavigationAction request, NavigationActionPriority priority,
                        const char* what) {
  // While windows are merely changing, even an ExecuteIfReady request is queued, not dropped.
  if (IsBusy() && priority == ExecuteIfReady)
    return Debugger::LogWarning(Format("Window manager not in stable condition. Aborting {}.", what));
  // Queue requests that are made during a change. Otherwise, they could show a window that is still being
  // hidden.
  if (IsBusy() || IsChanging()) return EnqueueNavigationAction(std::move(request));
  Change([&] { ProcessNavigationAction(request); });
  CheckNavigationQueue();
}

bool WindowManager::IsChanging() const {
  return isChanging || std::ranges::any_of(Windows(), &Window::IsSettling);
}

void WindowManager::Change(const std::function<void()>& change) {
  isChanging = true;
  CatchAndLog("a change of windows", change);
  // If this stayed set, Ask would queue every later request instead of running it.
  isChanging = false;
}

void WindowManager::EnqueueNavigationAction(WindowAndNavigationAction request) {
  // Repeated Back requests are kept, as each is a step of its own, and so is A, B, A. Only a
  // second A directly after the first is dropped.
  if (request.action == NavigationAction::NavigateTo && !queue.empty() && queue.back() == request)
    return Debugger::LogWarning(
        Format("Already in navigation queue in last position: {} Skipping.", request.ToString()));
  Debugger::LogInfo("Added to NavigationQueue: " + request.ToString());
  queue.push_back(std::move(request));
}

// Continues until a request has started something or the queue is empty, so that a request without any effect
// doesn't block the others.
void WindowManager::CheckNavigationQueue() {
  while (!IsBusy() && !queue.empty()) {
    // Taken out before it runs, because processing can add to `queue` and move its elements.
    const WindowAndNavigationAction request = std::move(queue.front());
    queue.erase(queue.begin());
    Debugger::LogDebug("Processing navigation queue: " + request.ToString());
    Change([&] { ProcessNavigationAction(request); });
  }
  if (IsBusy()) return Debugger::LogDebug("Skipping check navigation queue, not in stable condition.");
  Debugger::LogDebug("Navigation queue empty.");
  NotifyState();
}

void WindowManager::ProcessNavigationAction(const WindowAndNavigationAction& request) {
  // Null for Back, which has no target, and for navigation windows.
  auto* popup = dynamic_cast<PopupWindow*>(request.target.window);
  switch (request.action) {
    case NavigationAction::NavigateTo:
      return popup ? SetPopup(*popup, request.target.configuration) : MoveTo(*request.target.window);
    case NavigationAction::Back:
      Debugger::LogDebug("Back");
      return CurrentPopup() ? PopupBack(request.force) : BackNavigation();
    case NavigationAction::ClosePopup:
      return ClosePopupInternal(*popup);
  }
}

}  // namespace qv
