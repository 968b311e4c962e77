#pragma once

#include <memory>
#include <vector>

#include "ui/windows/NavigationWindow.h"
#include "ui/windows/PopupWindow.h"

namespace qv {

// Which windows are loaded in advance and kept in memory: none, those listed in the current window's
// specificPreload, those connected to the current window, or all.
enum class WindowCategory { None, Specific, Connected, All };

struct MemoryManagement {
  static constexpr float AT_ONCE = -1;

  WindowCategory Category = WindowCategory::None;
  float Delay = AT_ONCE;  // seconds between loading or unloading two windows
};

// Base class of WindowManager. Owns all windows listed in the WindowManagerDatabase, and decides which of
// them are loaded.
class WindowMemory {
 public:
  explicit WindowMemory(Component& host) : host(host) {}
  virtual ~WindowMemory() = default;

  // Raised when all queued windows have been loaded or unloaded. Not raised if the delay is AT_ONCE.
  Event<> OnPreloadDaemonCicleFinish;
  Event<> OnPostUnloadDaemonCicleFinish;

  virtual bool IsReady() const = 0;

  const std::vector<std::unique_ptr<Window>>& Windows() const { return windows; }
  // Logs an error and returns null if the WindowManagerDatabase has no such window.
  Window* GetWindow(WindowId id) const;

  // Logs an error and returns false if the window's template is missing.
  bool LoadWindow(Window& window);
  // Does nothing while the window is visible.
  void UnLoadWindow(Window& window);
  void ReloadWindow(Window& window);

 protected:
  void GenerateWindowsFromDatabase(const WindowManagerDatabase& database);
  // Loads the window if necessary, and removes it from the queue of windows to unload.
  bool PrepareToShow(Window& window);
  void CheckWindowsToLoad(const NavigationWindow& current);
  void CheckWindowsToKeepInMemory(const NavigationWindow& current);

  Ref<SceneObject> canvasObject;
  MemoryManagement policy;

 private:
  void Connect(NavigationWindow& window);
  std::vector<Window*> WindowsToKeep(const NavigationWindow& current) const;
  void AddWindowToLoadQueue(Window& window);
  void AddWindowToUnloadQueue(Window& window);
  Routine PreLoadDaemon();
  Routine PostUnLoadDaemon();

  Component& host;
  std::vector<std::unique_ptr<Window>> windows;
  std::vector<Window*> windowsToLoad;
  std::vector<Window*> windowsToUnload;
  RoutineRef preloading;
  RoutineRef unloading;
};

}  // namespace qv
