#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "map/flow/NewsSteps.h"

namespace qv {

class AbstractTutorialItem;

// Knows the items of all lessons that wait in the present scene, plays those that launchers ask for, strictly
// one at a time, and notes in the save which are done. It stands on the root.
class TutorialsManager : public Component, public IMapTutorials {
 public:
  using Items = std::vector<Ref<AbstractTutorialItem>>;

  static void Describe(ClassDescription& is);

  // The root's, or null.
  static TutorialsManager* Current();

  void WhenCreated() override;
  void EachFrame() override { ManageTutorialItems(); }

  // Until then items register, and none is played.
  void InitComponent() { isInit = true; }

  // ---- The items that wait ----

  void AddTutorialItem(AbstractTutorialItem& item);
  void DropTutorialItem(AbstractTutorialItem& item);
  // Any has registered since all were last stopped.
  bool HasRegisters() const { return !tutorialItemByItemIdDict.empty(); }
  // A copy of this template is there already.
  bool HasItemObject(const SceneObject* itemObject) const;

  // Whether scenes, maps and levels get their lessons.
  void ActivateGenerator();
  void DeactivateGenerator();

  // ---- Playing ----

  // Queues the items of this id, unless they are done.
  void PlayTutorialItemId(const std::string& itemId);
  void StopTutorialItem(const std::string& itemId);
  // Breaks off the item that plays; those that wait get their turn.
  void AbandonCurrentItem();
  // Stops and destroys all items, also those that wait.
  void StopCurrentTutorials();
  bool IsPlayingTutorial() const override { return currentItem || !pendingItemsQueue.empty(); }
  AbstractTutorialItem* CurrentItem() const { return currentItem.Get(); }
  const std::string& CurrentGroupId() const { return currentGroupId; }

  bool HasBeenExecutedTutorialItem(const std::string& itemId) const;
  bool HasBeenExecutedTutorialGroup(const std::string& groupId) const;

  bool HasMapTutorialsToShow() const override;
  void ExecuteMapTutorials() override;

  // ---- Events ----

  // With all items that the id has now.
  inline static Event<const Items&> OnAddedTutorialItems;
  inline static Event<const Items&> OnRemovedTutorialItems;
  inline static Event<AbstractTutorialItem&> OnBeforePlayTutorialItem;
  // Its launcher may still delay it.
  inline static Event<AbstractTutorialItem&> OnPlayTutorialItem;
  // With what is left of it.
  inline static Event<AbstractTutorialItem&> OnStopTutorialItem;
  inline static Event<AbstractTutorialItem&> OnPreStopedTutorialItem;
  // Empty for none.
  inline static Event<const std::string&> OnGroupIdChanged;
  // The first of a run of items. OnFinishRunningTutorials follows, however the run ends.
  inline static Event<> OnStartRunningTutorials;

  // How far the present level has come, for lessons that arrive late.
  struct LevelMoments {
    bool levelLoaded = false;
    bool boardShowed = false;
    bool startedGame = false;
    bool interfaceShowed = false;
  };
  LevelMoments level;

  bool exectueOnceTutorialsItemsInLevels = false;  // items that play in a level count as done too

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
  // How long an id's launcher delays it, in seconds. Of several items under the id only the first waits.
  std::map<std::string, float> tutorialItemTimers;
  std::deque<Ref<AbstractTutorialItem>> pendingItemsQueue;
  Ref<AbstractTutorialItem> currentItem;
  RoutineRef delayedStart;
  std::string currentGroupId;
  bool runningAnyTutorial = false;
  bool isInit = false;
};

}  // namespace qv
