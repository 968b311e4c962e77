#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "map/flow/NewsSteps.h"

namespace qv {

class AbstractTutorialItem;

// Manages the tutorial items of the current scene. Plays the items that launchers request, one at a time, and
// saves which of them have been completed. This is a component of the game's root object.
class TutorialsManager : public Component, public IMapTutorials {
 public:
  using Items = std::vector<Ref<AbstractTutorialItem>>;

  static void Describe(ClassDescription& is);

  // Returns the manager on the game's root object, or null.
  static TutorialsManager* Current();

  void WhenCreated() override;
  void EachFrame() override { ManageTutorialItems(); }

  // Allows items to be played. Before this call they can only register.
  void InitComponent() { isInit = true; }

  // ---- Registered items ----

  void AddTutorialItem(AbstractTutorialItem& item);
  void DropTutorialItem(AbstractTutorialItem& item);
  // Returns whether any item has been registered since the last call of StopCurrentTutorials.
  bool HasRegisters() const { return !tutorialItemByItemIdDict.empty(); }
  // Returns whether an instance of this template is already registered.
  bool HasItemObject(const SceneObject* itemObject) const;

  // Enable and disable the creation of tutorials for scenes, maps and levels.
  void ActivateGenerator();
  void DeactivateGenerator();

  // ---- Playing ----

  // Queues the items with this id, unless they have been completed.
  void PlayTutorialItemId(const std::string& itemId);
  void StopTutorialItem(const std::string& itemId);
  // Aborts the current item. The queued items are still played.
  void AbandonCurrentItem();
  // Stops and destroys all items, including those that have not been played yet.
  void StopCurrentTutorials();
  bool IsPlayingTutorial() const override { return currentItem || !pendingItemsQueue.empty(); }
  AbstractTutorialItem* CurrentItem() const { return currentItem.Get(); }
  const std::string& CurrentGroupId() const { return currentGroupId; }

  bool HasBeenExecutedTutorialItem(const std::string& itemId) const;
  bool HasBeenExecutedTutorialGroup(const std::string& groupId) const;

  bool HasMapTutorialsToShow() const override;
  void ExecuteMapTutorials() override;

  // ---- Events ----

  // Raised after an item has been added or removed, with all items that have the same id.
  inline static Event<const Items&> OnAddedTutorialItems;
  inline static Event<const Items&> OnRemovedTutorialItems;
  inline static Event<AbstractTutorialItem&> OnBeforePlayTutorialItem;
  // Raised when it is the item's turn. Its launcher may still delay it.
  inline static Event<AbstractTutorialItem&> OnPlayTutorialItem;
  // Raised when the item has finished. Its object has already been destroyed.
  inline static Event<AbstractTutorialItem&> OnStopTutorialItem;
  inline static Event<AbstractTutorialItem&> OnPreStopedTutorialItem;
  // Raised with the new id, which is empty if there is no group.
  inline static Event<const std::string&> OnGroupIdChanged;
  // Raised when the first of several consecutive items starts. OnFinishRunningTutorials always follows,
  // however they end.
  inline static Event<> OnStartRunningTutorials;

  // The stages that the current level has already reached. Launchers that are created later check them,
  // because they have missed the events.
  struct LevelMoments {
    bool levelLoaded = false;
    bool boardShowed = false;
    bool startedGame = false;
    bool interfaceShowed = false;
  };
  LevelMoments level;

  bool exectueOnceTutorialsItemsInLevels = false;  // also save items that are played in a level as completed

 private:
  void FollowLevels();
  void ManageTutorialItems();
  void Launch(AbstractTutorialItem& item);
  Routine PlayLater(Ref<AbstractTutorialItem> item, float seconds);
  void Retire(AbstractTutorialItem& item);
  void EndRunIfIdle();
  void SetGroup(const std::string& groupId);
  void SaveExecuted(const AbstractTutorialItem& item);
  Items ItemsOf(const std::string& itemId) const;

  std::map<std::string, Items> tutorialItemByItemIdDict;
  std::map<std::string, Items> tutorialItemByGroupIdDict;
  // The delay of each item id's launcher, in seconds. If several items share the id, only the first is
  // delayed.
  std::map<std::string, float> tutorialItemTimers;
  std::deque<Ref<AbstractTutorialItem>> pendingItemsQueue;
  Ref<AbstractTutorialItem> currentItem;
  RoutineRef delayedStart;
  std::string currentGroupId;
  bool runningAnyTutorial = false;
  bool isInit = false;
};

}  // namespace qv
