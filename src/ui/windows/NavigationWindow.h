#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace qv {

// A window that fills the screen, and a node in the graph through which the player navigates. Its back
// windows are the connected windows whose level isn't higher than its own.
class NavigationWindow : public Window {
 public:
  using Window::Window;

  int Level() const { return Data().level; }

  // Returns the connected windows, starting with the highest level.
  const std::vector<NavigationWindow*>& ConnectedWindows() const { return connectedWindows; }
  void AddConnection(NavigationWindow& window) { connectedWindows.push_back(&window); }
  void ReorderConnectedWindows();
  bool IsConnectedTo(const Window& window) const;
  // Returns whether more than one connected window has the same or a higher level.
  bool BranchesFlow() const;

  std::vector<NavigationWindow*> GetBackWindows() const;
  std::vector<WindowId> GetBackWindowsId() const;
  // Returns the back windows with the highest level.
  std::vector<WindowId> GetInmediateBackWindows() const;
  bool IsBackWindow(WindowId id) const;

  // ---- Based on the history, newest window first ----
  // Returns the back window from which this one was first reached. If that is unknown, returns the visited
  // back window with the highest level, or None if there is none.
  WindowId GetBackWindowByHistory(const std::vector<NavigationWindow*>& history) const;
  bool CanReturnToPreviousWindow(const std::vector<WindowId>& history) const;

 private:
  std::vector<NavigationWindow*> connectedWindows;
};

}  // namespace qv
