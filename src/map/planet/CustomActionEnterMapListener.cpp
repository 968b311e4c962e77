/*
 * Decides which programmed events of a map are due and runs them. ValidateCustomActions invokes a
 * due event, hands it to MapController's queue, or stores it for a gate. For stored events, an
 * opened gate selects the matching ones, the end of the camera's movement starts them, and the
 * gate's popup is offered after the last one. An event counts as over when its key arrives through
 * OnActionCompleted.
 */
#include "map/planet/CustomActionEnterMapListener.h"

#include "app/PlayerSave.h"
#include "core/log/Debug.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Returns the name of the first missing object that is needed to read the player's progress, or null if none
// is missing.
const char* MissingForProgress() {
  if (!QVManager::Current()) return "QVManager instance";
  if (!QVManager::Current()->memoryCard) return "memoryCard";
  return PlayerSave::IsLoaded() ? nullptr : "progression";
}

// Here finished is a level number, not an index. With OnlyOne and start 5, finished must be 5, but
// IsUnlocked also accepts any progress once the node at index 4 is unlocked.
bool IsInRange(const MapEventData& data, int finished, PathDrawer& path) {
  const int start = data.startLevelNumber, end = data.endLevelNumber;
  const bool asksForUnlock = data.trigger == MapEventData::TriggerType::IsUnlocked;
  const AbstractLevelButton* node = path.GetBaseFromLevelIndex(start - 1);
  const bool isUnlocked = node && node->IsUnlocked();
  switch (data.range) {
    case MapEventData::RangeType::None:
      return true;
    case MapEventData::RangeType::OnlyOne:
      return finished == start || (asksForUnlock && isUnlocked);
    case MapEventData::RangeType::Ranged:
      // IsUnlocked admits one level before the range. For 5 to 8 and finished 4, the result
      // depends on whether level 5 is unlocked, while other triggers fail because 5 <= 4 is false.
      if (asksForUnlock && start - 1 <= finished && finished <= end) return isUnlocked;
      return start <= finished && finished <= end;
  }
  return false;
}

}  // namespace

void CustomActionEnterMapListener::Describe(ClassDescription& is) {
  is.Named("CustomActionEnterMapListener");
  is.Field("customActions", &CustomActionEnterMapListener::customActions);
}

void CustomActionEnterMapListener::WhenCreated() {
  MapController::OnGateOpened.Subscribe(this, &CustomActionEnterMapListener::HandleOnGateOpened);
}

void CustomActionEnterMapListener::ValidateCustomActions() {
  for (const CustomActionEnterMap& action : customActions) {
    const std::string& key = action.custom_action_key;
    const MapEventData& when = action.progresionValidation;
    const bool waitsForGate = when.trigger == MapEventData::TriggerType::AfterUnlock;
    // Events that wait for a gate skip ValidateEvent. An event that isn't due is not recorded, so
    // a later call tests it again. Keys that differ only in case count as the same event.
    if (listenedCustomActions.contains(ToLower(key)) || !(waitsForGate || ValidateEvent(when))) continue;

    listenedCustomActions.insert(ToLower(key));
    // The two branches without a gate are reached only if ValidateEvent returned true, which
    // requires a current map.
    if (waitsForGate)
      customUnlockGateActions.push_back({action, when.startLevelNumber});
    else if (when.blockMapFlow)
      MapController::Current()->AddCustomAction(action);
    else
      action.Invoke();
    Debug::Log(Format("<color=orange>MapFSM_OnCustomEnter {}{}</color>",
                      waitsForGate ? "LISTED Unlock Gate: " : "", key));
  }
}

bool CustomActionEnterMapListener::ValidateEvent(const MapEventData& data) {
  if (const char* missing = MissingForProgress()) {
    LogError("[ProgressionFTUE] - CheckTweak: {} is NULL", missing);
    return false;
  }
  const MapController* map = MapController::Current();
  if (!map) return false;

  const std::string chapter = PlayerSave::Card().user.GetCurrentMap();
  // Adding 1 makes the result comparable with level numbers and with the node count: in a chapter
  // of 40 nodes, isComplete requires 40.
  const int finished =
      PlayerSave::Card().progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK) + 1;
  const bool isComplete = finished == DataConf::active.progression.GetNodeCount(chapter);
  const bool playedFarthest =
      map->levelNumberBlackBoardCached == finished && map->isFarthestLevelBlackBoardCached;
  switch (data.ocurrence) {
    case MapEventData::OccurrenceType::CompletedWorld:
      return isComplete && !(playedFarthest && BlackBoard::Instance()->cameFromGame);
    case MapEventData::OccurrenceType::AfterWinLastLevel:
      return isComplete && playedFarthest && map->isWinBlackboardCached;
    // None, Once and AnyTime all end here, so the range alone decides for them.
    default:
      return IsInRange(data, finished, *map->pathDrawer);
  }
}

void CustomActionEnterMapListener::HandleOnGateOpened(const std::string&, const std::string&,
                                                      int levelIndex) {
  ProgrammedUnlockGateActions.clear();
  // The gate at index 14 matches events with startLevelNumber 15.
  for (const ParActionLevelNumber& waiting : customUnlockGateActions)
    if (waiting.levelNumber == levelIndex + 1) ProgrammedUnlockGateActions.push_back(waiting.customAction);
  gateOpened = levelIndex;
  Debug::Log(
      Format("PROGRAMMED EVENTS {}for level index {}", ProgrammedUnlockGateActions.size(), levelIndex));
  MovePathCameraBehaviour::OnAutoMovingEnded.Subscribe(this,
                                                       &CustomActionEnterMapListener::HandleOnCameraArrived);
}

void CustomActionEnterMapListener::HandleOnCameraArrived(bool) {
  // One arrival starts the scenes once. Without this, later camera movements would start them
  // again.
  MovePathCameraBehaviour::OnAutoMovingEnded.Unsubscribe(
      this, &CustomActionEnterMapListener::HandleOnCameraArrived);
  // Block input, because tapping the open gate would show its popup in front of the scene.
  MapController::Current()->DisableInput(this);
  // The routine gets its own copy of the list, so clearing the member doesn't affect it. With an
  // empty list, only the final step runs, which releases the input lock.
  Start(PlayProgrammedEvents(ProgrammedUnlockGateActions, [this] {
    ProgrammedUnlockGateActions.clear();
    MapController::Current()->EnableInput(this);
    Start(MapController::Current()->OfferLevel(gateOpened,
                                               {WindowId::LevelInfoPopup, WindowId::LevelInfoPopup_simple}));
  }));
}

Routine CustomActionEnterMapListener::PlayProgrammedEvents(std::vector<CustomActionEnterMap> actions,
                                                           std::function<void()> lastAction) {
  for (const CustomActionEnterMap& action : actions) {
    bool isOver = false;
    Owner listener;
    // Subscribe before Invoke, so that a scene that reports its key immediately isn't missed. The
    // key must match exactly, including case. There is no timeout, so an event that never reports
    // its key holds up the rest and lastAction.
    OnActionCompleted.Subscribe(&listener,
                                [&](const std::string& key) { isOver |= key == action.custom_action_key; });
    action.Invoke();
    while (!isOver) co_await NextFrame();
  }
  if (lastAction) lastAction();
}

}  // namespace qv
