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

// Base class for steps of the flow that runs when a planet's map opens. Its functions return the player's
// progress, and the result of the level from which the player has returned.
class MapStep : public FlowAction {
 protected:
  static MapController& Map();
  static const std::string& Chapter();
  static int NodeCount();

  // Return the next level to play, and its node, which may be null.
  static SaveGame::NextLevel NextLevel();
  static AbstractLevelButton* NextNode();

  // Returns the number of the level that was just played, from 1.
  static int PlayedLevel();
  static bool CameFromWin();
  // Returns whether the player has just won a level for the first time.
  static bool CameFromNewWin();
  // Returns whether the player has just won the last level of the chapter.
  static bool CameFromLastLevel();

  // Both call `open`. OpenUntilShown finishes the step once one of the windows has been shown, and
  // OpenUntilHidden once the window has been hidden. If no such window opens, the step finishes as well.
  void OpenUntilShown(std::vector<WindowId> windows, const std::function<void()>& open);
  void OpenUntilHidden(WindowId window, const std::function<void()>& open);

 private:
  void Open(Window::ViewHandler& end, std::vector<WindowId> windows, const std::function<void()>& open);
  Routine CompleteIfNoneComes(std::vector<WindowId> windows);
};

}  // namespace qv
