/*
 * Runs the longer mission sequences as routines and connects the missions manager and the map's
 * events with the hub's window. There are three: news about missions, collecting with its rewards,
 * and a character's progress. Each is tracked separately, and a request is dropped while the same
 * kind is running. The news sequence locks the input, so stopping it from outside has to go
 * through StopSequences, which also unlocks.
 */
#include "screens/missions/MissionsViewController.h"

#include "app/QVManager.h"
#include "core/LevelHolds.h"
#include "core/texts/Localization.h"
#include "core/utils/InputLock.h"
#include "economy/payments/PaymentsManager.h"
#include "map/flow/FlowManager.h"
#include "map/flow/NewsSteps.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/nodes/HeroicLevelButton.h"
#include "map/nodes/LevelButton.h"
#include "map/planet/MapController.h"
#include "missions/MissionsManager.h"
#include "platform/content/Resources.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/object/World.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/hub/window/Motivator.h"
#include "screens/missions/BrivoBayCharacterMissionIconController.h"
#include "screens/missions/CollectTilesReward.h"
#include "screens/missions/MissionButtonController.h"
#include "screens/missions/MissionRewards.h"
#include "screens/missions/MissionsPopup.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

HubMissions* MissionsOfHub() {
  const BrivoBayWindow* hub = BrivoBayWindow::Current();
  return hub ? hub->missions.Get() : nullptr;
}

// Checks whether the map is about to offer the next level after a win. In that case, the list should only
// open if there are missions to collect.
bool IsNextLevelWaiting() {
  const MapController* map = MapController::Current();
  // A mission that is ready to collect takes precedence, so the result is false as soon as the
  // count is above 0.
  return map && map->flowManager->IsRunning() &&
         MissionsManager::Current()->GetCurrentMapCompletedActiveMissionsCount() == 0;
}

}  // namespace

void MissionsViewController::Describe(ClassDescription& is) {
  is.Named("MissionsViewController");
  is.Field("collectTileMissionsRewardPrefab", &MissionsViewController::collectTileMissionsRewardPrefab);
  is.Field("characterIconPrefab", &MissionsViewController::characterIconPrefab);
}

MissionsViewController* MissionsViewController::Current() {
  // The controller is looked up on the manager's own object, so there is none without a manager.
  return MissionsManager::Current() ? MissionsManager::Current()->Object().Find<MissionsViewController>()
                                    : nullptr;
}

void MissionsViewController::WhenCreated() {
  // The sequences wait for windows of this manager, so they end together with it.
  WindowManager::OnAnyDestroyed.Subscribe(this, &MissionsViewController::StopSequences);
  // Handle both events, because the player can go from one planet to the next without returning to the hub.
  for (auto* changed : {&BrivoBayFSM::OnStartLoadingPlanet, &BrivoBayFSM::OnUnloadedPlanet})
    changed->Subscribe(this, [this](const std::string&) {
      // Ends the sequences first, so that none of them can open the list again after it has been
      // closed.
      StopSequences();
      StopMapMissionsView();
    });
  // A level's popup takes the place of the list, whichever kind of level button opened it.
  for (Event<int>* opened : {&LevelButton::OnOpenedLevelInfo, &HeroicLevelButton::OnOpenedLevelInfo,
                             &HeroicLevelButton::OnOpenedMemoryKeyRequest})
    opened->Subscribe(this, [this](int) { HideMissionsPopup(); });
  PaymentsManager::OnInitStoreShowing.Subscribe(this, &MissionsViewController::HideMissionsPopup);

  MissionsManager::OnUpdatedMapMissions.Subscribe(this, &MissionsViewController::HandleOnUpdatedMapMissions);
  HubMissions::OnCharacterIconsWanted.Subscribe(this, &MissionsViewController::FillCharacterIcons);
  // The buttons only report that their progress has been animated. Saving it happens here.
  MissionButtonController::OnMissionButtonNeedsAnimationProgressSave.Subscribe(
      this, [](const std::string& id) {
        if (MissionsManager* missions = MissionsManager::Current())
          missions->Data().SaveAnimatedButtonMissionId(id);
      });
}

void MissionsViewController::StopSequences() {
  StopRoutines();
  // A stopped routine doesn't reach its own UnlockInput, so the input would stay locked without
  // this call.
  UnlockInput();
}

// ---- News about missions ----

void MissionsViewController::ExecuteMapMissionsProcess(const MissionNews& news) {
  if (!showingNews.IsRunning()) showingNews = Start(ShowNews(news));
}

Routine MissionsViewController::ShowNews(MissionNews news) {
  OnStartMapMissionsProcess();
  MissionsManager::Current()->HandleOnStartMapMissionsProcess();
  LockInput();
  // The steps have a fixed order: tiles, new mission, completed mission, pulsating mission. An
  // empty id skips its step, so a single piece of news can contain any combination.
  if (!news.newCollectTileMissionId.empty()) co_await ShowTiles(news);
  if (!news.newActiveMissionId.empty())
    co_await ShowNewMission(news.newActiveMissionId, news.newCompletedMissionId);
  if (!news.newCompletedMissionId.empty()) co_await ShowCompleted(news.newCompletedMissionId);
  if (!news.newPulsatingMissionId.empty()) {
    // Plays the same steps as for a completed mission, and then highlights the button if the list
    // is still open.
    co_await ShowCompleted(news.newPulsatingMissionId);
    if (auto* list = MissionsPopupWindowLogic::Current())
      list->ShowMissionAvailable(news.newPulsatingMissionId);
  }
  UnlockInput();
  OnFinishMapMissionsProcess();
  MissionsManager::Current()->HandleOnFinishMapMissionsProcess();
}

// Lets collected tiles fly to their mission. If a mission has been completed, holds back its animation,
// because ShowCompleted plays it later.
Routine MissionsViewController::ShowTiles(MissionNews news) {
  const std::string missionId = news.newCollectTileMissionId;
  // The tile's own mission is held back too, because FocusOn starts its animation once the button
  // has been scrolled into view.
  const Ids heldBack{missionId, news.newCompletedMissionId};
  co_await OpenList(heldBack);
  co_await FocusOn(missionId, false);
  // FocusOn has already started the button's animation by now, so without a prefab only the flight
  // is left out.
  if (!collectTileMissionsRewardPrefab) co_return;
  auto& flight = GetWorld().Instantiate(*collectTileMissionsRewardPrefab);
  // The level number -1 lets the tile start at the level that was played last. Waiting here keeps
  // the next news from starting during the flight.
  co_await flight.Execute(news.newCollectTileSpriteName, missionId, -1);
}

Routine MissionsViewController::ShowNewMission(std::string missionId, std::string completedId) {
  co_await ShowMotivator();
  // Without a dialogue to present, the list isn't opened for this mission either.
  if (!ShowCharacterDialogPopup(missionId)) co_return;
  while (!WindowManager::Instance()->IsReady()) co_await NextFrame();
  // The player has to operate the dialogue, so the lock is lifted while it is open and taken again
  // afterwards.
  UnlockInput();
  co_await UntilPopupIsOver(WindowId::CharacterDialoguePopup);
  LockInput();
  // Includes the completed mission, so that opening the list here doesn't play the animation that
  // ShowCompleted is going to start.
  const Ids heldBack{missionId, completedId};
  co_await OpenList(heldBack);
  co_await FocusOn(missionId, false);
}

Routine MissionsViewController::ShowCompleted(std::string missionId) {
  co_await OpenList(Ids(1, missionId));
  // Unlocks the input after scrolling, so the player can already act while the animation runs.
  // Nothing in the later steps locks it again.
  co_await FocusOn(missionId, true);
}

// Announces a new mission and waits until the message has ended. If another message is already being shown,
// only waits for that one.
Routine MissionsViewController::ShowMotivator() {
  const std::string text = Localization::Get("new_mission");
  const BrivoBayWindow* hub = BrivoBayWindow::Current();
  // Nothing is announced in this case, so there is no end to wait for.
  if (text.empty() || !hub) co_return;
  hub->motivator->ShowMotivator(text, WindowMotivatorsEnum::LeftToRight, MOTIVATOR_KEY);
  co_await Motivator::OnMotivatorEnded;
}

bool MissionsViewController::ShowCharacterDialogPopup(const std::string& missionId) {
  const auto activation = MissionsManager::Current()->Data().GetActivationDataForMissionId(missionId);
  WindowManager* windows = WindowManager::Current();
  // The result tells ShowNewMission whether there is a dialogue to wait for.
  if (!activation || !activation->CanBePresented() || !windows) return false;
  if (windows->IsOpen(WindowId::AlbumPopup)) windows->ClosePopup(WindowId::AlbumPopup);
  windows->NavigateTo(WindowId::CharacterDialoguePopup, WindowViewConfiguration::With(*activation));
  return true;
}

// Waits until the list is open. Returns early if there is nothing to list, or if the list is closed again.
Routine MissionsViewController::OpenList(Ids heldBack) {
  ShowMissionsPopup({}, heldBack);
  // The hub's state decides whether waiting makes sense at all; the second part waits for the
  // window to exist and the manager to be ready. Checking the hub in each frame ends the loop if
  // the list is closed meanwhile.
  while (IsShowingMissionsPopup() &&
         !(MissionsPopupWindowLogic::Current() && WindowManager::Current()->IsReady()))
    co_await NextFrame();
}

Routine MissionsViewController::FocusOn(std::string missionId, bool unlocks) {
  // Kept as a Ref, because the window can disappear during the scrolling. That is why it is
  // checked again before the animation starts.
  const Ref<MissionsPopupWindowLogic> list = MissionsPopupWindowLogic::Current();
  if (!list || !IsShowingMissionsPopup()) co_return;
  co_await list->FocusOnMission(missionId);
  // Comes before the entry animation, so the lock lasts only for the scrolling.
  if (unlocks) UnlockInput();
  if (list && IsShowingMissionsPopup()) list->ExecuteEntryAnimationForMission(missionId);
  co_await NextFrame();
}

void MissionsViewController::LockInput() {
  // Locking twice has no further effect, so one UnlockInput is enough to undo it.
  if (interfaceLock.IsHolding()) return;
  DisableTouchesDuringInterfaceHold();
  interfaceLock = Hold(LevelHolds::interfaceInput, this);
  // Remembers the locked map, because another one may be current when the input is unlocked.
  lockedMap = MapController::Current();
  if (lockedMap) lockedMap->DisableInput(this);
}

void MissionsViewController::UnlockInput() {
  // Can be called repeatedly: ShowNews calls it at its end although FocusOn may have done so
  // before. The exchange makes sure that the map is unlocked only once for each lock.
  interfaceLock.Release();
  if (const Ref<MapController> map = std::exchange(lockedMap, nullptr)) map->EnableInput(this);
}

// ---- Collecting ----

void MissionsViewController::ExecuteRewardsSequence(const CollectedMissionInfo& info,
                                                    bool showMissionsPopupOnFinish) {
  // Further requests are ignored while rewards are being shown.
  if (!collecting.IsRunning() && WindowManager::Current())
    collecting = Start(Collect(info, showMissionsPopupOnFinish));
}

Routine MissionsViewController::Collect(CollectedMissionInfo info, bool showsListAfterwards) {
  // The list closes before the rewards appear, and opens again below only if the conditions there
  // allow it.
  HideMissionsPopup();
  co_await ShowMissionRewards(info);

  // First show any news that results from collecting, which also opens the list.
  MissionsManager& missions = *MissionsManager::Current();
  missions.ExecuteMapMissionsProcess(true);
  // Without active missions, the list and its button both disappear. Otherwise the list returns
  // only if the caller wants it and no news, tutorial or waiting next level needs the screen.
  if (!missions.HasActiveMissionsInCurrentChapter())
    StopMapMissionsView();
  else if (showsListAfterwards && !RunningMissionProcess() && !IsRunningTutorial() && !IsNextLevelWaiting() &&
           MissionsOfHub())
    MissionsOfHub()->ShowMissionsPopup(false);
  // Raised after every completed sequence, whether or not info.levelUp is set.
  MissionsManager::OnCharacterLevelUpCompleteSequence(info.characterName);
}

void MissionsViewController::ShowCharacterProgress(const std::string& character, const std::string& chapter) {
  const auto progress = MissionsManager::Current()->Data().GetCharacterProgress(character, chapter);
  // The routine gets the progress itself, and nothing is shown if there is none for this character
  // and chapter.
  if (progress && !showingCharacter.IsRunning()) showingCharacter = Start(ShowProgressPopup(*progress));
}

bool MissionsViewController::IsRunningTutorial() {
  // Tutorials are optional; without them the answer is false.
  const auto* tutorials = QVManager::Instance()->Object().Find<IMapTutorials>();
  return tutorials && tutorials->IsPlayingTutorial();
}

std::string MissionsViewController::GetCurrentChapterName() {
  return MissionsManager::Current()->GetCurrentChapterName();
}

const Texture* MissionsViewController::GetTextureFromResources(const std::string& spriteName) {
  const Sprite* sprite = Resources::All().Find<Sprite>(spriteName);
  // Returns null if no sprite has this name.
  return sprite ? sprite->texture : nullptr;
}

// ---- The hub's window ----

void MissionsViewController::ShowMissionsPopup(const Ids& missionsIdToShow,
                                               const Ids& missionsIdToDisableEntryAnim) {
  if (HubMissions* hub = MissionsOfHub())
    hub->ShowMissionsPopup(true, missionsIdToShow, missionsIdToDisableEntryAnim);
}

void MissionsViewController::HideMissionsPopup() {
  if (HubMissions* hub = MissionsOfHub()) hub->CloseMissionsPopup(false);
}

bool MissionsViewController::IsShowingMissionsPopup() const {
  return MissionsOfHub() && MissionsOfHub()->ShowingMissionsPopup();
}

void MissionsViewController::ShowMissionsButton() {
  if (HubMissions* hub = MissionsOfHub()) hub->ShowMissionsButton();
}

void MissionsViewController::HideMissionsButton() {
  if (HubMissions* hub = MissionsOfHub()) hub->HideMissionsButton();
}

void MissionsViewController::StopMapMissionsView() {
  // Removes both ways to the missions: the open list and the button that leads to it.
  if (HubMissions* hub = MissionsOfHub()) hub->CloseMissionsPopup(true);
  HideMissionsButton();
}

void MissionsViewController::UpdateBrivoBayUI() {
  if (BrivoBayWindow* hub = BrivoBayWindow::Current()) hub->UpdateUI();
}

void MissionsViewController::HandleOnUpdatedMapMissions() {
  const MissionsManager* missions = MissionsManager::Current();
  // Only ever shows the button. Hiding it is left to StopMapMissionsView, which runs when the
  // planet changes or the last mission has been collected.
  if (MissionsButtonEnabled && missions && missions->HasActiveMissionsInCurrentChapter())
    ShowMissionsButton();
  // Runs even if the button isn't shown, so the hub also reflects an update that leaves no active
  // missions.
  UpdateBrivoBayUI();
}

void MissionsViewController::FillCharacterIcons(SceneObject& row) {
  const MissionsManager* missions = MissionsManager::Current();
  if (!missions) return;
  // The planet's name serves as the chapter's key for looking up its characters.
  const std::string& planet = BrivoBayFSM::Current()->CurrentMemoryData().memoryName;
  for (const CharacterMissionsInfoData& character : missions->Data().GetCharactersInfoForChapter(planet))
    GetWorld().Instantiate(*characterIconPrefab, &row).Configure(character);
}

}  // namespace qv
