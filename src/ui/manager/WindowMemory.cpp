/*
 * Owns the windows of a manager and decides which of them have an instance in the scene. The
 * loading policy and the current navigation window determine which windows are put in the queues
 * for loading and unloading. Without a delay, the queues are emptied at once. Otherwise, one
 * routine for each queue handles one window after each wait, and only while the manager is ready.
 * A window that is needed earlier is loaded directly by PrepareToShow().
 */
#include "ui/manager/WindowMemory.h"

#include <algorithm>

#include "core/log/Debugger.h"
#include "platform/content/Template.h"
#include "platform/object/World.h"

namespace qv {

void WindowMemory::GenerateWindowsFromDatabase(const WindowManagerDatabase& database) {
  for (const WindowData* record : database.Records()) {
    if (record->windowType == WindowType::Navigation)
      windows.push_back(std::make_unique<NavigationWindow>(*record));
    else
      windows.push_back(std::make_unique<PopupWindow>(*record));
  }
  // Needs a second pass, because a window can be connected to one that comes later in the
  // database.
  for (const auto& window : windows)
    if (auto* place = dynamic_cast<NavigationWindow*>(window.get())) Connect(*place);
}

void WindowMemory::Connect(NavigationWindow& window) {
  for (WindowId id : window.Data().connections) {
    // An unknown id gives null, and the cast keeps it null, so it ends in the same error as a
    // popup. The other connections are still added.
    if (auto* other = dynamic_cast<NavigationWindow*>(GetWindow(id)))
      window.AddConnection(*other);
    else
      LogError("{} is connected to {}, which is not a navigation window", window.Name(), NameOf(id));
  }
  window.ReorderConnectedWindows();
}

Window* WindowMemory::GetWindow(WindowId id) const {
  // If two windows have the same id, the first one in the database is returned.
  for (const auto& window : windows)
    if (window->Id() == id) return window.get();
  Debugger::LogError("Window not found in windowId list. Did you added it to the flow chart?");
  return nullptr;
}

// ---- One window ----

bool WindowMemory::LoadWindow(Window& window) {
  // Remove the window from the queue even if it can't be loaded. Otherwise, the windows behind it would wait
  // for ever.
  if (std::erase(windowsToLoad, &window))
    Debugger::LogVerbose(Format("Window: {} removed from windows to load queue.", window.Name()));
  if (window.IsLoaded()) {
    Debugger::LogVerbose(Format("Window: {} already loaded. Skipping", window.Name()));
    return true;
  }
  const SceneObject* original = FindTemplate(window.Data().templatePath);
  if (!original) {
    LogError("The window {} has no template \"{}\"", window.Name(), window.Data().templatePath);
    return false;
  }
  // Needs the canvas, which Init() provides before it creates the windows.
  window.Load(host.GetWorld().Instantiate(*original, canvasObject.Get()), *canvasObject);
  Debugger::LogVerbose(Format("Window: {} loaded.", window.Name()));
  return true;
}

// Takes the window out of the queue in every case, so loops over the queue always make progress.
// An active window keeps its instance and isn't tried again until it is queued again.
void WindowMemory::UnLoadWindow(Window& window) {
  if (std::erase(windowsToUnload, &window))
    Debugger::LogVerbose(Format("Window: {} removed from windows to unload queue.", window.Name()));
  if (!window.IsLoaded())
    Debugger::LogWarning(Format("Window: {} wasn't loaded. Skipping", window.Name()));
  else if (!window.IsActive())
    window.UnLoad();
}

void WindowMemory::ReloadWindow(Window& window) {
  if (policy.Category == WindowCategory::None) return;
  UnLoadWindow(window);
  if (LoadWindow(window)) Debugger::LogVerbose(Format("Window: {} reloaded.", window.Name()));
}

bool WindowMemory::PrepareToShow(Window& window) {
  // Otherwise, the unloading routine could remove the instance before the window becomes active.
  if (std::erase(windowsToUnload, &window))
    Debugger::LogDebug(Format("Window: {} will be used, removing from windows to unload.", window.Name()));
  if (window.IsLoaded()) return true;
  Debugger::LogInfo(
      Format("Window: {}It's not currently loaded, it will be loaded by demand.", window.Name()));
  return LoadWindow(window);
}

// ---- Loading policy ----

std::vector<Window*> WindowMemory::WindowsToKeep(const NavigationWindow& current) const {
  // The same list decides what is loaded ahead and what stays in memory. If they differed, windows
  // could be loaded and then unloaded again for the same current window.
  std::vector<Window*> kept;
  switch (policy.Category) {
    case WindowCategory::None:
      break;
    case WindowCategory::Specific:
      // None is an unused entry. It is skipped before GetWindow(), which would log an error for
      // it.
      for (WindowId id : current.Data().specificPreload)
        if (Window* window = id == WindowId::None ? nullptr : GetWindow(id)) kept.push_back(window);
      break;
    case WindowCategory::Connected:
      kept.assign(current.ConnectedWindows().begin(), current.ConnectedWindows().end());
      break;
    case WindowCategory::All:
      for (const auto& window : windows) kept.push_back(window.get());
  }
  return kept;
}

void WindowMemory::CheckWindowsToLoad(const NavigationWindow& current) {
  for (Window* window : WindowsToKeep(current)) AddWindowToLoadQueue(*window);
  // This loop ends even if a template is missing, because LoadWindow() removes the window from the
  // queue first. With a delay, a routine that is already running also handles the windows added
  // here, so no second one is started.
  if (policy.Delay == MemoryManagement::AT_ONCE)
    while (!windowsToLoad.empty()) LoadWindow(*windowsToLoad.back());
  else if (!preloading.IsRunning())
    preloading = host.Start(PreLoadDaemon());
}

void WindowMemory::CheckWindowsToKeepInMemory(const NavigationWindow& current) {
  const std::vector<Window*> kept = WindowsToKeep(current);
  // Windows on the screen are left out, even if the policy doesn't keep them. They are considered
  // again the next time a window is shown.
  for (const auto& window : windows)
    if (window->IsLoaded() && !window->IsActive() && std::ranges::count(kept, window.get()) == 0)
      AddWindowToUnloadQueue(*window);
  if (policy.Delay == MemoryManagement::AT_ONCE)
    while (!windowsToUnload.empty()) UnLoadWindow(*windowsToUnload.back());
  else if (!unloading.IsRunning())
    unloading = host.Start(PostUnLoadDaemon());
}

void WindowMemory::AddWindowToLoadQueue(Window& window) {
  if (window.IsLoaded() || std::ranges::count(windowsToLoad, &window) > 0)
    Debugger::LogVerbose(Format("Window: {} was already on the load queue or loaded.", window.Name()));
  else
    windowsToLoad.push_back(&window);
}

void WindowMemory::AddWindowToUnloadQueue(Window& window) {
  if (std::ranges::count(windowsToUnload, &window) > 0)
    Debugger::LogVerbose(Format("Window: {} was already on the unload queue.", window.Name()));
  else
    windowsToUnload.push_back(&window);
}

Routine WindowMemory::PreLoadDaemon() {
  do {
    co_await RealSeconds(policy.Delay);
    if (!windowsToLoad.empty() && IsReady()) LoadWindow(*windowsToLoad.front());
  } while (!windowsToLoad.empty());
  // Cleared before the event, so that a listener that queues more windows can start a new routine.
  preloading = {};
  OnPreloadDaemonCicleFinish();
}

Routine WindowMemory::PostUnLoadDaemon() {
  bool hasUnloaded = false;
  do {
    co_await RealSeconds(policy.Delay);
    // In this kind of loop, continue goes to the condition at the end. If the queue was emptied
    // during the wait, the routine finishes. If the manager is busy, it waits once more.
    if (windowsToUnload.empty() || !IsReady()) continue;
    UnLoadWindow(*windowsToUnload.front());
    hasUnloaded = true;
  } while (!windowsToUnload.empty());
  unloading = {};
  // Not raised if other code emptied the queue first, for example because the only window in it
  // was shown again.
  if (hasUnloaded) OnPostUnloadDaemonCicleFinish();
}

}  // namespace qv
