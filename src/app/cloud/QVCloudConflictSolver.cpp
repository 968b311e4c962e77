#include "app/cloud/QVCloudConflictSolver.h"

#include "app/cloud/AsyncResult.h"
#include "app/scenes/LoadingScreen.h"
#include "data/BlackBoard.h"
#include "data/levels/GameLevels.h"
#include "save/QVMemoryCard.h"
#include "save/file/SaveText.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Reads the data needed to compare two saves. A save from the earlier release has to be read completely,
// since it must be upgraded first.
std::optional<QVSlot> SummaryOf(const std::string& text) {
  if (text.empty()) return std::nullopt;
  if (auto summary = QVMemoryCard::GetDeserializedSlotFromFileContent(text)) return summary;
  return SaveGame::ReadSave(text, "The save to compare", GameLevels::Active);
}

void KeepConflictPopupOpen(const DataConflictPopupInfo& saves) {
  if (LoadingScreen::isInstanced()) return;
  WindowManager& windows = *WindowManager::Instance();
  if (!windows.Initialized()) windows.Init(WindowId::Splash, {0, 10000, 0});
  if (windows.IsReady() && !windows.IsOpen(WindowId::DataConflictPopup))
    windows.NavigateTo(WindowId::DataConflictPopup, WindowViewConfiguration::With(saves));
}

}  // namespace

bool QVCloudConflictSolver::HasConflict(const std::string& local, const std::string& cloud) {
  const std::optional<QVSlot> here = SummaryOf(local), there = SummaryOf(cloud);
  conflictFound = here && there &&
                  (here->saveGameCloudId != there->saveGameCloudId || here->deviceId != there->deviceId ||
                   there->Date() > here->Date());
  return conflictFound;
}

Routine QVCloudConflictSolver::SolveConflict(std::string local, std::string cloud, Handler onResult) {
  if (BlackBoard::IsInstanceValid()) BlackBoard::Instance()->UnlockEventSystem();
  bool takesCloud = local.empty();
  if (HasConflict(local, cloud)) {
    const QVSlot here = SummaryOf(local).value(), there = SummaryOf(cloud).value();
    const DataConflictPopupInfo saves{
        here.currencies.hardCoins,  GetFarthestLevelFinished(here) + 1,  here.Date(),
        there.currencies.hardCoins, GetFarthestLevelFinished(there) + 1, there.Date()};
    co_await LaunchDataConflictPopup(saves);
    takesCloud = selectedType == SelectConflictType::CLOUD;
  }
  if (onResult) onResult(takesCloud ? cloud : local);
}

// Waits until the player has made a choice in the popup. Scene changes during start-up can close the popup,
// so it may have to be opened several times.
Routine QVCloudConflictSolver::LaunchDataConflictPopup(DataConflictPopupInfo saves) {
  AsyncResult<SelectConflictType> choice;
  DataConflict::OnSelectedData.Subscribe(&choice, choice.Handler());
  while (!choice.hasArrived) {
    KeepConflictPopupOpen(saves);
    co_await NextFrame();
  }
  selectedType = choice.value;
}

int QVCloudConflictSolver::GetFarthestLevelFinished(const QVSlot& slot) {
  int total = 0;
  for (const auto& [chapter, tracks] : slot.progression) {
    if (chapter == GameNames::DRENNOSLEVEL0_MAP) continue;
    for (const auto& track : tracks) total += track.FarthestLevelFinished() + 1;
  }
  return total;
}

}  // namespace qv
