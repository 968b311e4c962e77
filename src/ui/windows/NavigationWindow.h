#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace qv {

// A window that fills the screen, and a place in the graph along which the player moves. Its back windows are
// those that it is connected to and whose level is not above its own.
class NavigationWindow : public Window {
 public:
  using Window::Window;

  int Level() const { return Data().level; }

  // The highest level first.
  const std::vector<NavigationWindow*>& ConnectedWindows() const { return connectedWindows; }
  void AddConnection(NavigationWindow& window) { connectedWindows.push_back(&window); }
  void ReorderConnectedWindows();
  bool IsConnectedTo(const Window& window) const;
  // More than one way leads on from here.
  bool BranchesFlow() const;

  std::vector<NavigationWindow*> GetBackWindows() const;
  std::vector<WindowId> GetBackWindowsId() const;
  // Those of the highest level among them.
  std::vector<WindowId> GetInmediateBackWindows() const;
  bool IsBackWindow(WindowId id) const;

  // ---- By the history, which begins with the newest ----
  // The back window from which this one was first reached; None if the history holds none.
  WindowId GetBackWindowByHistory(const std::vector<NavigationWindow*>& history) const;
  bool CanReturnToPreviousWindow(const std::vector<WindowId>& history) const;

 private:
  std::vector<NavigationWindow*> connectedWindows;
};

}  // namespace qv
