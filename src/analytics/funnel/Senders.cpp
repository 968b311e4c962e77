/*
 * Each sender ties one funnel step to one moment in the game. WhenCreated hooks the sender to an
 * event through SendOn or SendOnce of the base class, often with a filter that compares the
 * event's arguments with the fields registered in Describe, and the filter decides whether the
 * step goes out. AwakeFTUEAnalyticsSender waits for no event and sends at once. Two senders also
 * count matching events in the save, which lets them wait for the n-th press even if the presses
 * are spread over several sessions.
 */
#include "analytics/funnel/Senders.h"

#include "analytics/hub/AnalyticsWrapperController.h"
#include "app/QVManager.h"
#include "app/scenes/LoadingScreen.h"
#include "app/scenes/SplashEvents.h"
#include "core/objects/CloneMarks.h"
#include "map/nodes/HeroicLevelButton.h"
#include "map/nodes/LevelButton.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "save/QVMemoryCard.h"
#include "screens/home/HomeMainWindow.h"
#include "screens/hub/level_info/LevelInfoPopup.h"
#include "screens/hub/window/BrivoBayWindowLogic.h"
#include "tutorials/items/CompositeItems.h"
#include "tutorials/items/UITutorialLevel.h"
#include "tutorials/manager/TutorialsManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

using Tallies = SaveGame::Areas::Analytics;

// Builds a filter that accepts one value: Is(levelNumber) with levelNumber 7 accepts 7 and rejects
// 8. The wanted value is copied when the filter is made, so a later change to the sender's field
// has no effect on it. Filters that capture this instead read the field when the event arrives.
template <class Value>
auto Is(Value wanted) {
  return [wanted](const Value& given) { return given == wanted; };
}

// Increments a counter that is saved under the sender's name, and returns the new value.
int CountInSave(const Component& sender, int level, int (Tallies::*get)(Tallies::Name, int) const,
                void (Tallies::*set)(Tallies::Name, int, int)) {
  // Neither the root nor its memory card is checked, so both must exist before an event can reach
  // this function.
  QVManager& root = *QVManager::Instance();
  Tallies& tallies = root.memoryCard->analytics;
  // The counter belongs to the pair of object name and level. Two senders whose objects share a
  // name therefore share the counter for a level, and renaming an object makes it count under
  // another name. A stored 1 becomes 2 here, and 2 is what the caller compares.
  const int count = (tallies.*get)(sender.Object().name, level) + 1;
  (tallies.*set)(sender.Object().name, level, count);
  // Saving on each counted event keeps the count even if the game is closed before anything else
  // triggers a save.
  root.SaveGame();
  return count;
}

// Replaces the configured level only if GetNumber finds one in the object's name. A negative
// result leaves levelNumber as it was, while 0 counts as a valid level.
void TakeLevelFromName(const Component& sender, int& levelNumber) {
  if (const int named = AbstractFTUEAnalyticsEventSender::GetNumber(sender.Object().name); named >= 0)
    levelNumber = named;
}

}  // namespace

void AwakeFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("AwakeFTUEAnalyticsSender");
}

void AwakeFTUEAnalyticsSender::WhenCreated() { Send(); }

void StartSplashesFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("StartSplashesFTUEAnalyticsEventSender");
}

void StartSplashesFTUEAnalyticsEventSender::WhenCreated() { SendOn(SplashEvents::OnStartSplashes); }

void FinishSplashesFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("FinishSplashesFTUEAnalyticsEventSender");
}

void FinishSplashesFTUEAnalyticsEventSender::WhenCreated() { SendOn(SplashEvents::OnFinishSplashes); }

void HomeMainPlayFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("HomeMainPlayFTUEAnalyticsEventSender");
}

void HomeMainPlayFTUEAnalyticsEventSender::WhenCreated() { SendOn(HomeMainWindow::OnPlayButton); }

void UIButtonFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("UIButtonFTUEAnalyticsEventSender");
}

void UIButtonFTUEAnalyticsEventSender::WhenCreated() {
  // The button is looked up once, at creation, so it must already be on the object by then.
  // Without one, the sender logs an error and its step is not sent.
  if (Button* button = Object().Find<Button>())
    SendOn(button->onClick);
  else
    LogError("{} has no Button component", Object().name);
}

void LoadingScreenStartFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("LoadingScreenStartFTUEAnalyticsSender");
  is.Field("sceneFrom", &LoadingScreenStartFTUEAnalyticsSender::sceneFrom);
  is.Field("ignoreAdditiveScenes", &LoadingScreenStartFTUEAnalyticsSender::ignoreAdditiveScenes);
}

void LoadingScreenStartFTUEAnalyticsSender::WhenCreated() {
  // The active scene was loaded before the subscription below exists, so its name has to be taken
  // here. Otherwise sceneFrom would be compared with an empty name until the next scene is loaded.
  lastLoadedSceneName = GetWorld().ActiveScene().name;
  GetWorld().onSceneLoaded.Subscribe(this, [this](Scene& scene, LoadMode mode) {
    // A skipped scene leaves the previous name in place. If scene "A" is followed by IGONED_SCENE,
    // a loading screen that starts then still counts as leaving "A". With ignoreAdditiveScenes
    // off, a scene loaded on top of the others replaces the name too.
    if (scene.name != IGONED_SCENE && !(ignoreAdditiveScenes && mode == LoadMode::ADDITIVE))
      lastLoadedSceneName = scene.name;
  });
  // The condition is evaluated when the loading screen starts, so it sees the latest scene name
  // and not the one from creation. An empty sceneFrom accepts each start.
  SendOnce(LoadingScreen::OnStart, [this] { return sceneFrom.empty() || sceneFrom == lastLoadedSceneName; });
}

void SelectMapFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("SelectMapFTUEAnalyticsEventSender");
  is.Field("mapName", &SelectMapFTUEAnalyticsEventSender::mapName);
}

void SelectMapFTUEAnalyticsEventSender::WhenCreated() {
  SendOn(BrivoBayWindowLogic::OnSelectMap, Is(mapName));
}

void LevelButtonFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("LevelButtonFTUEAnalyticsEventSender");
  is.Field("levelNumber", &LevelButtonFTUEAnalyticsEventSender::levelNumber);
  is.Field("times", &LevelButtonFTUEAnalyticsEventSender::times);
}

void LevelButtonFTUEAnalyticsEventSender::WhenCreated() {
  SendOn(AbstractLevelButton::OnButtonClicked, [this](int level) {
    // The level is compared first because CountInSave changes the save: presses on other levels
    // must not raise this counter. The count must equal times exactly. With times = 3, presses 1
    // and 2 are counted but rejected, press 3 passes, and press 4 is rejected again.
    return level == levelNumber && CountInSave(*this, level, &Tallies::GetFTUELevelButtonTimes,
                                               &Tallies::SetFTUELevelButtonTimes) == times;
  });
}

void OpenLevelInfoFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("OpenLevelInfoFTUEAnalyticsSender");
  is.Field("levelNumber", &OpenLevelInfoFTUEAnalyticsSender::levelNumber);
}

void OpenLevelInfoFTUEAnalyticsSender::WhenCreated() {
  // The popup can be opened from two kinds of level button, each with its own event, so the same
  // filter is attached to both.
  SendOnce(HeroicLevelButton::OnOpenedLevelInfo, Is(levelNumber));
  SendOnce(LevelButton::OnOpenedLevelInfo, Is(levelNumber));
}

void LevelPlayFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("LevelPlayFTUEAnalyticsEventSender");
  is.Field("getLevelFromGameObjectName", &LevelPlayFTUEAnalyticsEventSender::getLevelFromGameObjectName);
  is.Field("levelNumber", &LevelPlayFTUEAnalyticsEventSender::levelNumber);
  is.Field("times", &LevelPlayFTUEAnalyticsEventSender::times);
}

void LevelPlayFTUEAnalyticsEventSender::WhenCreated() {
  if (getLevelFromGameObjectName) TakeLevelFromName(*this, levelNumber);
  // Works like the filter in LevelButtonFTUEAnalyticsEventSender but uses a separate tally, so
  // pressing a level's pin does not advance the count of its play button. Here too the level check
  // must stay in front of the counting.
  SendOnce(LevelInfoPopUpWindowView::OnPlayLevel, [this](int level) {
    return level == levelNumber && CountInSave(*this, level, &Tallies::GetFTUEPlayButtonTimes,
                                               &Tallies::SetFTUEPlayButtonTimes) == times;
  });
}

void LoadedNextLevelFromTutorialFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("LoadedNextLevelFromTutorialFTUEAnalyticsSender");
  is.Field("getLevelFromGameObjectName",
           &LoadedNextLevelFromTutorialFTUEAnalyticsSender::getLevelFromGameObjectName);
  is.Field("levelNumber", &LoadedNextLevelFromTutorialFTUEAnalyticsSender::levelNumber);
}

void LoadedNextLevelFromTutorialFTUEAnalyticsSender::WhenCreated() {
  // Must run before the subscription, because Is copies levelNumber. In the opposite order the
  // filter would keep the configured level and ignore the one in the name.
  if (getLevelFromGameObjectName) TakeLevelFromName(*this, levelNumber);
  SendOnce(UITutorialLevelLoader::OnLoadedNextLevel, Is(levelNumber));
}

void ClosePopUpFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("ClosePopUpFTUEAnalyticsSender");
  is.Field("popUpId", &ClosePopUpFTUEAnalyticsSender::popUpId);
}

void ClosePopUpFTUEAnalyticsSender::WhenCreated() {
  // Attaches the sender to one window manager. It is a separate function because the event belongs
  // to the manager instance, and each new manager has to be followed in turn.
  const auto follow = [this](WindowManager& windows) {
    SendOnce(windows.OnWindowAnimationEnd, [this](Window& window, GUIAnimationContext context) {
      // The event also reports animations other than closing, so the context must be Exit. The
      // step is therefore sent when the closing animation of the popup has ended, not when closing
      // begins.
      return context == GUIAnimationContext::Exit && window.Id() == popUpId;
    });
  };
  // A manager that already exists may have announced itself before this sender was created, so it
  // is followed directly. The subscription below covers managers that are initialised later, for
  // example in another scene.
  if (WindowManager* windows = WindowManager::Current()) follow(*windows);
  WindowManager::OnAnyInitialized.Subscribe(&awaited, follow);
}

void FinishTutorialItemFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("FinishTutorialItemFTUEAnalyticsEventSender");
  is.Field("tutorialGroupId", &FinishTutorialItemFTUEAnalyticsEventSender::tutorialGroupId);
}

void FinishTutorialItemFTUEAnalyticsEventSender::WhenCreated() {
  // Only the item's id goes through WithoutCloneMarks. The configured tutorialGroupId is compared
  // as it is, so it must be entered without such marks.
  SendOnce(TutorialsManager::OnStopTutorialItem,
           [this](AbstractTutorialItem& item) { return WithoutCloneMarks(item.ItemId) == tutorialGroupId; });
}

void FinishTutorialStepFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("FinishTutorialStepFTUEAnalyticsEventSender");
  is.Field("tutorialGroupId", &FinishTutorialStepFTUEAnalyticsEventSender::tutorialGroupId);
  is.Field("stepNumber", &FinishTutorialStepFTUEAnalyticsEventSender::stepNumber);
  is.Field("parentIndex", &FinishTutorialStepFTUEAnalyticsEventSender::parentIndex);
}

void FinishTutorialStepFTUEAnalyticsEventSender::WhenCreated() {
  // Id, step and parent must all match. With stepNumber 2 and parentIndex 1, the end of step 2
  // under parent 0 is rejected, which keeps steps with the same number under different parents
  // apart.
  SendOnce(SequentialTutorialItem::OnFinishStep, [this](const std::string& id, int step, int parent) {
    return WithoutCloneMarks(id) == tutorialGroupId && step == stepNumber && parent == parentIndex;
  });
}

void MissionCharacterLevelUpCompletedFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("MissionCharacterLevelUpCompletedFTUEAnalyticsSender");
  is.Field("characterName", &MissionCharacterLevelUpCompletedFTUEAnalyticsSender::characterName);
}

void MissionCharacterLevelUpCompletedFTUEAnalyticsSender::WhenCreated() {
  // The name must match exactly, including upper and lower case. It is copied here, so
  // characterName has to be set before the sender is created.
  SendOnce(MissionsManager::OnCharacterLevelUpCompleteSequence, Is(characterName));
}

void MissionCollectRewardFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("MissionCollectRewardFTUEAnalyticsSender");
  is.Field("missionId", &MissionCollectRewardFTUEAnalyticsSender::missionId);
}

void MissionCollectRewardFTUEAnalyticsSender::WhenCreated() {
  SendOnce(MissionsManager::OnCollectReward, Is(missionId));
}

void MissionRewardShowedFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Named("MissionRewardShowedFTUEAnalyticsSender");
  is.Field("missionId", &MissionRewardShowedFTUEAnalyticsSender::missionId);
}

void MissionRewardShowedFTUEAnalyticsSender::WhenCreated() {
  // Showing a reward and collecting it are separate events, so the same missionId can drive one
  // step here and another in MissionCollectRewardFTUEAnalyticsSender.
  SendOnce(MissionsManager::OnCharacterRewardShowed, Is(missionId));
}

}  // namespace qv
