#pragma once

#include <memory>
#include <vector>

#include "ui/windows/NavigationWindow.h"
#include "ui/windows/PopupWindow.h"

namespace qv {

// Which windows are loaded before they are needed, and kept afterwards: none, those that the current one
// names in specificPreload, those that it is connected to, or all.
enum class WindowCategory { None, Specific, Connected, All };

struct MemoryManagement {
  static constexpr float AT_ONCE = -1;

  WindowCategory Category = WindowCategory::None;
  float Delay = AT_ONCE;  // seconds between two windows that are loaded or unloaded
};

// The half of the manager that has all windows of the database, and decides which of them have an instance.
class WindowMemory {
 public:
  explicit WindowMemory(Component& host) : host(host) {}
  virtual ~WindowMemory() = default;

  // A queue that was worked off window by window is empty.
  Event<> OnPreloadDaemonCicleFinish;
  Event<> OnPostUnloadDaemonCicleFinish;

  virtual bool IsReady() const = 0;

  const std::vector<std::unique_ptr<Window>>& Windows() const { return windows; }
  // Null, with an error in the log, if the database has no such window.
  Window* GetWindow(WindowId id) const;

  // False, with an error in the log, if it has no template.
  bool LoadWindow(Window& window);
  // One that is showing stays.
  void UnLoadWindow(Window& window);
  void ReloadWindow(Window& window);

 protected:
  void GenerateWindowsFromDatabase(const WindowManagerDatabase& database);
  // Loads it if need be, and keeps it from being unloaded.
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
