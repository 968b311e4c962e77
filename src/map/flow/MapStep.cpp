/*
 * Gives map steps access to the current map, the saved progress and the last result, and lets a
 * step last as long as a window needs. Open ties the end of the step to a window event, with
 * CompleteIfNoneComes as the fallback.
 */
#include "map/flow/MapStep.h"

#include "app/PlayerSave.h"
#include "data/config/DataConf.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// Requires a current MapController, as do the progress functions below that use it.
MapController& MapStep::Map() { return *MapController::Current(); }

const std::string& MapStep::Chapter() { return Map().Chapter(); }

int MapStep::NodeCount() { return DataConf::active.progression.GetNodeCount(Chapter()); }

// Clamps the index, because the save may have more levels than the map has now.
SaveGame::NextLevel MapStep::NextLevel() {
  SaveGame::NextLevel next = PlayerSave::Card().progression.GetNextLevelFromChapter(Chapter());
  // The index counts from 0: with 40 nodes, a saved index of 45 becomes 39.
  next.index = std::min(next.index, NodeCount() - 1);
  return next;
}

AbstractLevelButton* MapStep::NextNode() {
  return Map().pathDrawer->GetBaseFromLevelIndex(NextLevel().index);
}

int MapStep::PlayedLevel() { return Map().levelNumberBlackBoardCached; }

bool MapStep::CameFromWin() { return Map().cameFromGameBlackBoardCached && Map().isWinBlackboardCached; }

bool MapStep::CameFromNewWin() { return CameFromWin() && Map().isFarthestLevelBlackBoardCached; }

// Played levels count from 1, so the last one equals NodeCount without subtracting 1.
bool MapStep::CameFromLastLevel() { return CameFromWin() && PlayedLevel() == NodeCount(); }

void MapStep::OpenUntilShown(std::vector<WindowId> windows, const std::function<void()>& open) {
  Open(WindowManager::Instance()->OnWindowShown, std::move(windows), open);
}

void MapStep::OpenUntilHidden(WindowId window, const std::function<void()>& open) {
  Open(WindowManager::Instance()->OnWindowHidden, {window}, open);
}

void MapStep::Open(Window::ViewHandler& end, std::vector<WindowId> windows,
                   const std::function<void()>& open) {
  // Subscribe before calling `open`, because the window event may be raised during that call.
  end.Subscribe(&untilOver, [this, windows](Window& window) {
    if (std::ranges::count(windows, window.Id())) ActionCompleted();
  });
  open();
  Start(CompleteIfNoneComes(std::move(windows)));
}

Routine MapStep::CompleteIfNoneComes(std::vector<WindowId> windows) {
  const WindowManager& manager = *WindowManager::Instance();
  const auto isOpen = [&](WindowId id) { return manager.IsOpen(id); };
  while (!manager.IsReady()) co_await NextFrame();
  // If untilOver owns nothing, the step is already over and must not be completed twice. If a
  // window is open, its event ends the step.
  if (!untilOver.OwnsNothing() && std::ranges::none_of(windows, isOpen)) ActionCompleted();
}

}  // namespace qv
