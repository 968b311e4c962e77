/*
 * Plays registered tutorial items one after another and records which are completed. Items
 * register by id and group, PlayTutorialItemId moves them to a queue, and ManageTutorialItems runs
 * every frame to retire a finished item and launch the next. A run lasts from the first launch
 * until there is neither a current nor a queued item, and the start and finish events mark its
 * ends. Completion is saved per group for items that have one, otherwise per item, and it keeps
 * them from being queued again.
 */
#include "tutorials/manager/TutorialsManager.h"

#include "app/PlayerSave.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/ILevelInterface.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/describe/Describe.h"
#include "screens/missions/MissionButtonController.h"
#include "screens/store/PowerUpPopups.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/items/UITutorialLevel.h"
#include "tutorials/launchers/AbstractTutorialLauncher.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "tutorials/map/TutorialMapController.h"

namespace qv {

void TutorialsManager::Describe(ClassDescription& is) {
  is.Named("TutorialsManager");
  is.Field("exectueOnceTutorialsItemsInLevels", &TutorialsManager::exectueOnceTutorialsItemsInLevels);
}

TutorialsManager* TutorialsManager::Current() {
  return QVManager::Current() ? QVManager::Current()->tutorialsManager.Get() : nullptr;
}

void TutorialsManager::WhenCreated() {
  BrivoBayFSM::OnStartLoadingPlanet.Subscribe(
      this, [](const std::string&) { TutorialMapController::Instance()->InitComponent(); });
  PowerUpUnlockedWindowLogic::OnNextLevelWanted.Subscribe(this, [this](const std::string&) {
    GetWorld().NewObject("Next level").Add<UITutorialLevelLoader>().LoadNextLevelDelayed(BlackBoard::Normal);
  });
  FollowLevels();
}

void TutorialsManager::FollowLevels() {
  // An additive load leaves the stages alone, because the level that they describe is still there.
  GetWorld().onSceneLoaded.Subscribe(this, [this](Scene&, LoadMode mode) {
    if (mode == LoadMode::SINGLE) level = {};
  });
  // Assigning a whole new value also clears the other three stages, so a level that is loaded
  // again in the same scene starts from the beginning.
  Match3Logic::OnLevelLoaded.Subscribe(this, [this] { level = {.levelLoaded = true}; });
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { level.boardShowed = true; });
  ILevelInterface::OnGameUIPanelShowed.Subscribe(this, [this] { level.interfaceShowed = true; });
  Match3Logic::OnStartGame.Subscribe(this, [this](int) { level.startedGame = true; });
}

void TutorialsManager::ActivateGenerator() { Object().Find<TutorialsItemsGenerator>()->Activate(); }
void TutorialsManager::DeactivateGenerator() { Object().Find<TutorialsItemsGenerator>()->Deactivate(); }

// ---- Registered items ----

void TutorialsManager::AddTutorialItem(AbstractTutorialItem& item) {
  // Such items never enter the lists, so PlayTutorialItemId can't queue them.
  if (item.IsChild() || item.ItemId.empty()) return;
  tutorialItemByItemIdDict[item.ItemId].push_back(item);
  if (!item.groupId.empty()) tutorialItemByGroupIdDict[item.groupId].push_back(item);
  const auto* launcher = item.Object().FindInTree<AbstractTutorialLauncher>();
  // try_emplace keeps an existing delay: if two items with the same id ask for 2 and 5 seconds, it
  // stays at 2.
  if (launcher && launcher->timeToLaunch > 0)
    tutorialItemTimers.try_emplace(item.ItemId, launcher->timeToLaunch);
  OnAddedTutorialItems(ItemsOf(item.ItemId));
}

void TutorialsManager::DropTutorialItem(AbstractTutorialItem& item) {
  if (item.ItemId.empty()) return;
  if (item.IsPlayingTutorial()) item.StopTutorial();
  const Ref<AbstractTutorialItem> dropped = item;
  // The check matters because operator[] would insert an empty list for an unknown id.
  // HasRegisters would then return true after StopCurrentTutorials has cleared the map.
  if (tutorialItemByItemIdDict.contains(item.ItemId))
    std::erase(tutorialItemByItemIdDict[item.ItemId], dropped);
  if (auto group = tutorialItemByGroupIdDict.find(item.groupId); group != tutorialItemByGroupIdDict.end()) {
    std::erase(group->second, dropped);
    if (group->second.empty()) SetGroup("");
  }
  tutorialItemTimers.erase(item.ItemId);
  OnRemovedTutorialItems(ItemsOf(item.ItemId));
}

// Returns a copy, so callers can loop over it while event handlers add or drop items. An unknown
// id gives an empty list and adds no entry.
TutorialsManager::Items TutorialsManager::ItemsOf(const std::string& itemId) const {
  const auto found = tutorialItemByItemIdDict.find(itemId);
  return found == tutorialItemByItemIdDict.end() ? Items() : found->second;
}

bool TutorialsManager::HasItemObject(const SceneObject* itemObject) const {
  if (!itemObject) return false;
  const auto* wanted = itemObject->Find<AbstractTutorialItem>();
  for (const auto& [id, items] : tutorialItemByItemIdDict) {
    // A list can match by its id, in which case any living item in it is enough. Otherwise an item
    // has to have the template's object name. Items that have been destroyed don't count, so their
    // template can be created again.
    const bool hasItsId = wanted && (id == wanted->ItemId || id == itemObject->name);
    for (const Ref<AbstractTutorialItem>& item : items)
      if (item && (hasItsId || item->Object().name == itemObject->name)) return true;
  }
  return false;
}

// ---- Playing ----

void TutorialsManager::PlayTutorialItemId(const std::string& itemId) {
  if (HasBeenExecutedTutorialItem(itemId)) return;
  for (const Ref<AbstractTutorialItem>& item : ItemsOf(itemId)) {
    // Don't skip the rest of the current group. It has been saved as completed since its first item started.
    const bool isOfAnotherGroup = !currentGroupId.empty() && item->groupId != currentGroupId;
    // While group "a" is current, an item of "a" is queued although "a" is saved, but an item of a
    // completed group "b" is left out.
    if (!isOfAnotherGroup || !HasBeenExecutedTutorialGroup(item->groupId)) pendingItemsQueue.push_back(item);
  }
}

void TutorialsManager::ManageTutorialItems() {
  // An item that is still waiting for its delayed start isn't playing yet. Without the check of
  // the routine it would be retired before it has begun.
  if (!isInit || (currentItem && (delayedStart.IsRunning() || currentItem->IsPlayingTutorial()))) return;
  if (currentItem) Retire(*currentItem);
  // Queued items may have been destroyed meanwhile. They must go before the next two steps, which
  // rely on the queue holding only living items.
  std::erase_if(pendingItemsQueue, [](const auto& item) { return !item; });
  // This comes before the next item is taken from the queue, so a run continues from one queued
  // item to the next without a finish event.
  EndRunIfIdle();
  if (pendingItemsQueue.empty()) return;
  currentItem = pendingItemsQueue.front();
  pendingItemsQueue.pop_front();
  Launch(*currentItem);
}

void TutorialsManager::Launch(AbstractTutorialItem& item) {
  OnBeforePlayTutorialItem(item);
  SetGroup(item.groupId);
  // Saving at launch marks the group as completed from its first item on, even if the player
  // leaves before the end.
  SaveExecuted(item);
  OnPlayTutorialItem(item);
  if (!std::exchange(runningAnyTutorial, true)) OnStartRunningTutorials();
  // Start the item last, because it may unlock what the handlers above have just locked.
  delayedStart.Stop();
  // extract also removes the delay, so it is used up by this launch. A later item with the same id
  // finds none and starts with 0 seconds.
  const auto timer = tutorialItemTimers.extract(item.ItemId);
  delayedStart = Start(PlayLater(item, timer ? timer.mapped() : 0));
}

// Holds a Ref because the item may be destroyed during the waits. It is checked again before
// playing.
Routine TutorialsManager::PlayLater(Ref<AbstractTutorialItem> item, float seconds) {
  if (seconds > 0) co_await Seconds(seconds);
  // The tutorial may close or cover the missions popup, so give the player time to read what has changed
  // there.
  constexpr float SECONDS_TO_READ = 0.5f;
  // The condition is tested again after each pause, so a count that resumes during that half
  // second delays the item further.
  while (MissionButtonController::counting.IsHeld()) {
    co_await MissionButtonController::counting.onChanged;
    co_await Seconds(SECONDS_TO_READ);
  }
  if (item) item->PlayTutorial();
}

void TutorialsManager::Retire(AbstractTutorialItem& item) {
  // Saves again because SaveExecuted does nothing while no player save is loaded, which may have
  // been the case at launch.
  SaveExecuted(item);
  item.Object().DestroyNow();
  OnStopTutorialItem(item);
  currentItem = nullptr;
}

void TutorialsManager::EndRunIfIdle() {
  // Resetting the flag in the same step makes the finish event fire once per run, whichever caller
  // gets here first.
  if (!IsPlayingTutorial() && std::exchange(runningAnyTutorial, false)) OnFinishRunningTutorials();
}

void TutorialsManager::SetGroup(const std::string& groupId) {
  if (groupId == currentGroupId) return;
  currentGroupId = groupId;
  OnGroupIdChanged(groupId);
}

void TutorialsManager::StopTutorialItem(const std::string& itemId) {
  for (const Ref<AbstractTutorialItem>& item : ItemsOf(itemId)) {
    if (!item || !item->IsPlayingTutorial()) continue;
    item->StopTutorial();
    OnPreStopedTutorialItem(*item);
  }
}

// The item is saved like one that has finished, if its settings allow saving. The finish event is
// raised right away if nothing is queued.
void TutorialsManager::AbandonCurrentItem() {
  if (currentItem) Retire(*currentItem);
  EndRunIfIdle();
}

void TutorialsManager::StopCurrentTutorials() {
  // Loops over a copy of the map, because DropTutorialItem changes the original if it is called
  // while items are being stopped and destroyed.
  for (const auto& [id, items] : std::map(tutorialItemByItemIdDict))
    for (const Ref<AbstractTutorialItem>& item : items) {
      if (item) item->StopTutorial();
      // Tested a second time because stopping an item may already have destroyed it.
      if (item) item->Object().DestroyNow();
    }
  tutorialItemByItemIdDict.clear();
  pendingItemsQueue.clear();
  currentItem = nullptr;
  EndRunIfIdle();
}

// ---- Completed tutorials ----

void TutorialsManager::SaveExecuted(const AbstractTutorialItem& item) {
  // Items are saved by default outside levels, and in levels only if
  // exectueOnceTutorialsItemsInLevels is set. With overrideDefaultSaving, the item's
  // executeOnlyOnce decides instead, in both places.
  const bool usually = exectueOnceTutorialsItemsInLevels || !Match3Manager::IsInstanceValid();
  if (item.isTesting || !(item.overrideDefaultSaving ? item.executeOnlyOnce : usually)) return;
  if (!PlayerSave::IsLoaded()) return;
  if (item.groupId.empty())
    PlayerSave::Card().tutorials.SetExecutedTutorialItem(item.ItemId);
  else
    PlayerSave::Card().tutorials.SetExecutedTutorialGroup(item.groupId);
}

// Without a loaded save every tutorial counts as not completed.
bool TutorialsManager::HasBeenExecutedTutorialItem(const std::string& itemId) const {
  return !itemId.empty() && PlayerSave::IsLoaded() &&
         PlayerSave::Card().tutorials.IsExecutedTutorialItem(itemId);
}

bool TutorialsManager::HasBeenExecutedTutorialGroup(const std::string& groupId) const {
  return !groupId.empty() && PlayerSave::IsLoaded() &&
         PlayerSave::Card().tutorials.IsExecutedTutorialGroup(groupId);
}

// ---- Map tutorials ----

bool TutorialsManager::HasMapTutorialsToShow() const {
  return TutorialMapController::IsInstanceValid() &&
         TutorialMapController::Instance()->HasMapLaunchersToThrow();
}

void TutorialsManager::ExecuteMapTutorials() {
  if (TutorialMapController::IsInstanceValid()) TutorialMapController::Instance()->ExecuteMapTutorials();
  // If no map tutorial was queued, the finish event is raised here without a start event, so
  // listeners that wait for it can go on.
  if (!IsPlayingTutorial()) OnFinishRunningTutorials();
}

}  // namespace qv
