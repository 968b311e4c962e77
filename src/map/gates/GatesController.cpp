/*
 * Polls the saved waiting times at gates while a map is loaded, and works out how long the player
 * still has to wait. Scan does the reading: it rebuilds gates from the save and adds overdue waits
 * to gatesExpired, where they stay until HandleOnGateOpened erases them. The timer, the gate event
 * and GetTimeToUnlockGate all run Scan, so it must be harmless to repeat.
 */
#include "map/gates/GatesController.h"

#include "app/QVManager.h"
#include "app/scenes/SceneManager.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

void GatesController::Describe(ClassDescription& is) {
  is.Named("GatesController");
  is.Field("root", &GatesController::root, is.FROM_OBJECT);
  is.Field("timeToUpdate", &GatesController::timeToUpdate);
}

void GatesController::InitComponent() {
  MapController::OnGateOpened.Subscribe(this, &GatesController::HandleOnGateOpened);
}

void GatesController::EachFrame() {
  if (!root->sceneManager || !root->sceneManager->IsMapLoaded()) return;
  timeCounter += GetWorld().clock.realFrameTime;
  if (timeCounter < timeToUpdate) return;
  timeCounter = 0;
  Scan();
}

void GatesController::Scan() {
  const auto& progression = root->memoryCard->progression;
  const UtcTime now = GetWorld().Get<Calendar>().Now();
  gates.clear();
  for (const std::string& chapter : progression.GetProgressionNames()) {
    if (!progression.HasGates(chapter, GameNames::CORE_MEMORY_KEY)) continue;
    gates = *progression.GetGatesFromChapter(chapter, GameNames::CORE_MEMORY_KEY);
    // Picks at most one overdue wait per chapter. Later scans may find it again, but emplace keeps
    // the entry that is already stored.
    const auto over = std::ranges::find_if(gates, [now](const Wait& wait) { return wait.time < now; });
    if (over != gates.end()) AddNewGateExpired(chapter, *over);
  }
}

void GatesController::HandleOnGateOpened(const std::string& chapter, const std::string&, int levelIndex) {
  const auto known = gatesExpired.find(chapter);
  if (known != gatesExpired.end() && known->second.levelIndex != levelIndex)
    return LogError("A wrong gate was opened");
  gatesExpired.erase(chapter);
  // The gate has been removed from the save, so update `gates` to avoid a reminder for it.
  Scan();
}

double GatesController::GetTimeToUnlockGate() {
  constexpr double WHEN_OVERDUE = 300;
  // Update `gates` first, because waiting times may have started since the last update or in an earlier run
  // of the game.
  Scan();
  std::vector<Wait> waits = gates;
  // A wait can be in both lists, which does no harm because only the earliest time counts. Waits
  // that end in 120 and 900 seconds give 120; if one ended 10 seconds ago, the difference is -10
  // and the result 300.
  for (const auto& [chapter, wait] : gatesExpired) waits.push_back(wait);
  if (waits.empty()) return 0;
  const UtcTime first = std::ranges::min(waits, {}, &Wait::time).time;
  const double seconds = std::chrono::duration<double>(first - GetWorld().Get<Calendar>().Now()).count();
  return seconds > 0 ? seconds : WHEN_OVERDUE;
}

}  // namespace qv
