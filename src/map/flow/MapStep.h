#pragma once

#include <functional>
#include <string>
#include <vector>

#include "map/flow/FlowAction.h"
#include "save/areas/Progression.h"
#include "ui/windows/Window.h"

namespace qv {

class AbstractLevelButton;
class MapController;

// A step with what most of them ask: where the player stands on this map, and how the last level went.
class MapStep : public FlowAction {
 protected:
  static MapController& Map();
  static const std::string& Chapter();
  static int NodeCount();

  // The level that the map leads to, and its node, which may be missing.
  static SaveGame::NextLevel NextLevel();
  static AbstractLevelButton* NextNode();

  // The level that was just played, counted from 1.
  static int PlayedLevel();
  static bool CameFromWin();
  // It was won for the first time.
  static bool CameFromNewWin();
  static bool CameFromLastLevel();

  // Asks for a window, and completes the step when one of these has shown, or hidden. If the request is
  // refused there is nothing to wait for.
  void OpenUntilShown(std::vector<WindowId> windows, const std::function<void()>& open);
  void OpenUntilHidden(WindowId window, const std::function<void()>& open);

 private:
  void Open(Window::ViewHandler& end, std::vector<WindowId> windows, const std::function<void()>& open);
  Routine CompleteIfNoneComes(std::vector<WindowId> windows);
};

}  // namespace qv
