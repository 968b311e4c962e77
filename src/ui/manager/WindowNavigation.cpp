/*
 * Performs the changes of windows and popups that ProcessNavigationAction hands over. For
 * navigation windows, MoveTo and BackNavigation pick a target and a HistoryAction, and SetWindow
 * loads the target, updates `history` and swaps the windows. Popups live in `popupStack`: SetPopup
 * adds one, and ClosePopupInternal removes one from any position. Both lists have the newest entry
 * first. A popup with a background effect is shown later by the routine ShowPopup, which
 * afterwards resumes the queue.
 */
#include "core/log/Debugger.h"
#include "platform/content/Template.h"
#include "ui/manager/ScreenEffect.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// ---- Navigation windows ----

void WindowManager::MoveTo(Window& window) {
  if (&window == currentWindow)
    Debugger::LogWarning(Format("Window manager is already in window: {}. Skipping.", window.Name()));
  else if (currentWindow->IsConnectedTo(window))
    SetWindow(window.Id(),
              window.Data().clearHistory ? HistoryAction::ClearByConfiguration : HistoryAction::Add);
  else
    Debugger::LogError(Format("{} is not connected to {}. Is your flow chart correct?", window.Name(),
                              currentWindow->Name()));
}

void WindowManager::SetWindow(WindowId id, HistoryAction action) {
  auto* target = dynamic_cast<NavigationWindow*>(GetWindow(id));
  if (!target)
    return Debugger::LogError(
        Format("Window {} is not a navigation window. Please check the flow chart.", NameOf(id)));
  // Must come before the history and the current window change, so that a window that can't be
  // loaded leaves both as they were.
  if (!PrepareToShow(*target)) return;

  ChangeHistory(id, action);
  // Trim, NoAdd and ClearAndAdd count as going back. Hide and ShowWindow both get this direction.
  const bool forward = action == HistoryAction::Add || action == HistoryAction::ClearByConfiguration;
  NavigationWindow* previous = currentWindow;
  if (previous) previous->Hide(forward, target);
  currentWindow = target;
  ShowWindow(*target, forward, previous, std::nullopt);
}

void WindowManager::ChangeHistory(WindowId id, HistoryAction action) {
  switch (action) {
    case HistoryAction::Add:
      // A window that is already the newest entry isn't recorded twice.
      if (history.empty() || history.front() != id) history.insert(history.begin(), id);
      return;
    case HistoryAction::NoAdd:
      return;
    // The window must be in `history`. With {C, A, B, A} and A, the reverse search finds the last
    // A, and erasing everything before it leaves {A}.
    case HistoryAction::Trim:
      // Remove all entries that are newer than the oldest visit to this window.
      history.erase(history.begin(), std::find(history.rbegin(), history.rend(), id).base() - 1);
      return;
    case HistoryAction::ClearByConfiguration:
      Debugger::LogInfo(Format("Cleaning history by {} window configuration", NameOf(id)));
      [[fallthrough]];
    case HistoryAction::ClearAndAdd:
      history = {id};
  }
}

void WindowManager::BackNavigation() {
  const NavigationWindow& here = *currentWindow;
  const std::vector<WindowId> ways = here.GetBackWindowsId();
  if (here.Data().cantGoBack || ways.empty()) {
    Debugger::LogInfo(here.Data().cantGoBack ? "Current has blocked back action, can't go back."
                                             : "No Window to go back");
    return BackEvent(BackResult::NavigationCantGoBack, WindowId::None, here.Id());
  }

  // Takes the id by value, because SetWindow changes `history`, from which the id may come. OnBack
  // is raised while `here` is still the current window.
  const auto goBack = [&](WindowId to, HistoryAction action) {
    BackEvent(BackResult::NavigationBack, here.Id(), to);
    SetWindow(to, action);
  };
  // Finds the newest entry that is also a permitted way back. With history {C, B, A}, ways {B}
  // gives the entry after the front, so C is dropped; ways {A} jumps past B; ways {D} finds
  // nothing, so the first way of the flow chart is used.
  const auto lastVisited = std::ranges::find_first_of(history, ways);
  if (lastVisited == history.end()) {
    Debugger::LogDebug("Going back using flow chart to a windowId not in HistoryAction");
    goBack(ways.front(), HistoryAction::ClearAndAdd);
  } else if (lastVisited == history.begin() + 1) {
    Debugger::LogDebug("Going back to last windowId in HistoryAction");
    history.erase(history.begin());
    goBack(history.front(), HistoryAction::NoAdd);
  } else {
    Debugger::LogDebug("Going back using last match in history, jumping in HistoryAction");
    goBack(here.GetBackWindowByHistory(GetWindowHistory()), HistoryAction::Trim);
  }
}

void WindowManager::BackEvent(BackResult result, WindowId last, WindowId current) {
  // Indexed by the value of BackResult, so both must keep the same order.
  constexpr const char* RESULTS[] = {"NavigationCantGoBack", "NavigationBack", "PopupCantBeDissmissed",
                                     "PopupBack"};
  Debugger::LogVerbose(Format("Back result: {} Last window: {} Current Window: {}",
                              RESULTS[static_cast<int>(result)], NameOf(last), NameOf(current)));
  OnBack(result, last, current);
}

// ---- Popups ----

void WindowManager::SetPopup(PopupWindow& popup,
                             const std::optional<WindowViewConfiguration>& configuration) {
  if (!popup.CanBeShownInWindow(currentWindow->Id()))
    return Debugger::LogInfo(
        Format("Popup: {} can't be shown in {} discarding.", popup.Name(), currentWindow->Name()));
  if (IsOpen(popup.Id())) return Debugger::LogInfo(Format("The popup: {} is already shown.", popup.Name()));
  if (!FindTemplate(popup.Data().templatePath))
    return LogError("The window {} has no template \"{}\"", popup.Name(), popup.Data().templatePath);

  // The window below has to be found before the new popup joins the stack and becomes the top one
  // itself.
  TopWindow()->SetVisibility(WindowVisibility::Background);
  popupStack.insert(popupStack.begin(), &popup);
  lastingBackdrop.HandleNextPopup(popup);
  if (popup.Data().effect.empty()) return ShowWindow(popup, true, nullptr, configuration);
  Debugger::LogDebug(popup.Name() + " has background effect.");
  isProcessingPopup = true;
  Start(ShowPopup(&popup, configuration));
}

// Takes the configuration by value, because the routine outlives the request that SetPopup refers
// to.
Routine WindowManager::ShowPopup(PopupWindow* popup, std::optional<WindowViewConfiguration> configuration) {
  Debugger::LogInfo("Taking screenshot");
  co_await EndOfFrame();
  // If capturing the background fails, still show the popup.
  SetClosingPopupsVisible(false);
  CatchAndLog("a popup's background", [&] {
    popup->SetRenderedEffect(TakeScreenToTexture(popup->Data().effect, effectDownsampleFactor));
  });
  SetClosingPopupsVisible(true);
  isProcessingPopup = false;
  // The change in which SetPopup ran is over by now, so this needs its own. Requests made
  // meanwhile are taken from the queue afterwards.
  Change([&] { ShowWindow(*popup, true, nullptr, configuration); });
  CheckNavigationQueue();
}

// Hides or shows everything that disappears as soon as the new popup is open. It must not be captured,
// because the background stays until the popup closes.
void WindowManager::SetClosingPopupsVisible(bool isVisible) {
  lastingBackdrop.SetVisible(isVisible);
  for (const WindowAndNavigationAction& request : queue) {
    const bool isClosing = request.action == NavigationAction::ClosePopup;
    const SceneObject* popup = isClosing ? request.target.window->Instance() : nullptr;
    if (auto* look = popup ? popup->Find<CanvasGroup>() : nullptr) look->alpha = isVisible ? 1.0f : 0.0f;
  }
}

void WindowManager::PopupBack(bool force) {
  PopupWindow& popup = *CurrentPopup();
  if (force) Debugger::LogInfo("Force closing popup: " + popup.Name());
  if (force || popup.CanBeDismissed()) return ClosePopupInternal(popup);
  Debugger::LogInfo("Current popup can't be dismissed");
  BackEvent(BackResult::PopupCantBeDissmissed, WindowId::None, popup.Id());
}

void WindowManager::ClosePopupInternal(PopupWindow& popup) {
  if (!IsOpen(popup.Id()))
    return Debugger::LogWarning(Format("Popup: {} isn't in popup stack. Skipping close.", popup.Name()));
  // Read before the erase, because a popup below another can be closed too. With A on top of B,
  // closing B reports A as the last window.
  const WindowId last = CurrentPopup()->Id();
  std::erase(popupStack, &popup);
  TopWindow()->SetVisibility(WindowVisibility::Foreground);
  // No lasting backdrop is needed for a popup with a plain overlay below another popup, because the screen
  // stays dark anyway.
  if (last == popup.Id() || popup.RenderedEffect()) lastingBackdrop.Leave(popup);
  popup.Hide(false, nullptr);
  BackEvent(BackResult::PopupBack, last, TopWindow()->Id());
}

}  // namespace qv
