/*
 * Answers questions about the graph of connected windows, above all where going back leads.
 * GetBackWindows filters the connections by level, and most of the other back queries build on it.
 * They keep the order of connectedWindows, so ReorderConnectedWindows has to run after the last
 * AddConnection for the highest level to come first.
 */
#include "ui/windows/NavigationWindow.h"

#include <algorithm>

#include "core/log/Debugger.h"

namespace qv {

void NavigationWindow::ReorderConnectedWindows() {
  // The sort is stable, so windows of equal level stay in the order in which they were connected.
  std::ranges::stable_sort(connectedWindows, std::greater(), &NavigationWindow::Level);
}

bool NavigationWindow::IsConnectedTo(const Window& window) const {
  return std::ranges::any_of(connectedWindows, [&](const Window* each) { return each == &window; });
}

bool NavigationWindow::BranchesFlow() const {
  // An equal level counts here and as a way back. For level 2 with connections to 1, 2 and 3, the
  // windows 2 and 3 count, so the flow branches.
  return std::ranges::count_if(connectedWindows, [&](auto* each) { return each->Level() >= Level(); }) > 1;
}

std::vector<NavigationWindow*> NavigationWindow::GetBackWindows() const {
  std::vector<NavigationWindow*> behind = connectedWindows;
  std::erase_if(behind, [&](auto* each) { return each->Level() > Level(); });
  return behind;
}

std::vector<WindowId> NavigationWindow::GetBackWindowsId() const {
  std::vector<WindowId> ids;
  for (const NavigationWindow* window : GetBackWindows()) ids.push_back(window->Id());
  return ids;
}

std::vector<WindowId> NavigationWindow::GetInmediateBackWindows() const {
  const std::vector<NavigationWindow*> behind = GetBackWindows();
  std::vector<WindowId> ids;
  // Levels 3, 3, 1 yield the first two ids. With no back windows the loop doesn't run, so front()
  // isn't called on an empty list.
  for (const NavigationWindow* window : behind)
    if (window->Level() == behind.front()->Level()) ids.push_back(window->Id());
  return ids;
}

bool NavigationWindow::IsBackWindow(WindowId id) const {
  return std::ranges::count(GetBackWindowsId(), id) > 0;
}

WindowId NavigationWindow::GetBackWindowByHistory(const std::vector<NavigationWindow*>& history) const {
  // The reverse search finds the oldest visit, and base() points just past it, to the window
  // visited before. If this window isn't in the history, base() is the beginning and the whole
  // history is searched.
  const auto beforeFirstVisit = std::find(history.rbegin(), history.rend(), this).base();
  for (auto visit = beforeFirstVisit; visit != history.end(); ++visit)
    if (IsBackWindow((*visit)->Id())) return (*visit)->Id();

  Debugger::LogWarning(
      "No way to go back using history. Trying to go back using window level. Are you sure that your flow "
      "chart is properly configured?");
  const NavigationWindow* highest = nullptr;
  // The strict comparison lets the more recent visit win between equal levels.
  for (const NavigationWindow* visited : history)
    if (IsBackWindow(visited->Id()) && (!highest || visited->Level() > highest->Level())) highest = visited;
  if (!highest) return WindowId::None;
  Debugger::LogDebug(Format("Top back candidate of {} :{}", Name(), highest->Name()));
  return highest->Id();
}

bool NavigationWindow::CanReturnToPreviousWindow(const std::vector<WindowId>& history) const {
  // Entry 1 is the window before the newest one. A connection of any level is enough here.
  return !Data().cantGoBack && history.size() > 1 &&
         std::ranges::count(connectedWindows, history[1], &NavigationWindow::Id) > 0;
}

}  // namespace qv
