/*
 * Compares the missions in MissionsDataController with what has already been reported, and turns
 * the differences into news for the map, saved progress and events. On a map, OnMapFlowPreChecks
 * fills the news, ExecuteMapMissionsProcess hands it to the view, and
 * HandleOnFinishMapMissionsProcess records it as shown and clears it. In a level, BeginLevel picks
 * the missions, ActivateTileCollecting sets the tile source, and KeepTiles or CollectTiles saves
 * the counts. CollectTiles also leaves an id and a sprite behind, which the next map check turns
 * into news.
 */
#include "missions/MissionsManager.h"

#include "app/PlayerSave.h"
#include "economy/rewards/RewardController.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Returns the ids that haven't been seen before. If there are any, all current ids are marked as seen.
MissionsManager::Ids TakeUnseen(MissionsManager::Ids& seen, const MissionsManager::Ids& now) {
  // Missing ids alone don't update the seen list. With a and b seen, a current list of b returns
  // nothing and keeps both, so a isn't news if it comes back. A current list of b and c returns c
  // and drops a from the seen list.
  MissionsManager::Ids unseen = now;
  std::erase_if(unseen, [&](const std::string& id) { return std::ranges::count(seen, id) > 0; });
  if (!unseen.empty()) seen = now;
  return unseen;
}

}  // namespace

void MissionsManager::Describe(ClassDescription& is) {
  is.Named("MissionsManager");
  is.Field("missionsDataController", &MissionsManager::missionsDataController, is.FROM_OBJECT);
}

MissionsManager* MissionsManager::Current() {
  return QVManager::IsReady() ? QVManager::Instance()->missionsManager.Get() : nullptr;
}

void MissionsManager::InitComponent() {
  if (!missionsDataController) return;
  // This check must precede the controller's InitComponent, which can make Ready() true. Once it
  // is true, further calls don't subscribe again.
  if (!Ready()) {
    RewardController::OnCharacterGiven.Subscribe(
        &Data(), &MissionsDataController::ActivateCharacterMissionsFromCharacterKey);
    // The save may be replaced by its cloud copy. The missions in it aren't new either, so mark them as seen.
    PlayerSave::Card().OnInitialDataWanted.Subscribe(this, [this](bool) { MarkAllAsSeen(); });
  }
  Data().InitComponent();
  // Needs the controller to be initialised first, because it returns no chapter names until it is
  // ready and nothing would be marked.
  MarkAllAsSeen();
}

void MissionsManager::MarkAllAsSeen() {
  for (Name chapter : Data().GetAllChapterNames()) {
    activeMissionsIdByChapterName[chapter] = Data().GetActiveMissionsIdForChapterName(chapter);
    completedMissionsIdByChapterName[chapter] = Data().GetCompletedActiveMissionsForChapter(chapter);
  }
}

std::string MissionsManager::GetCurrentChapterName() const { return PlayerSave::Card().user.GetCurrentMap(); }

// ---- On a map ----

void MissionsManager::OnMapFlowPreChecks() {
  const std::string chapter = GetCurrentChapterName();
  Data().CleanCachedActiveMissions(chapter);
  // Characters join before the active missions are compared, so that missions which become active
  // through this are found in the same pass.
  ActivateCharacters(chapter);
  FindNewTiles();
  FindNewActive(chapter);
  FindNewCompleted(chapter);
}

void MissionsManager::ActivateCharacters(Name chapter) {
  for (Name character : Data().GetCharacterNamesForChapter(chapter)) {
    const int level = Data().GetCharacterLevelNumberToActivate(character, chapter);
    // An unknown character gives -1 and is skipped. With a farthest level of 12, a character with
    // level 10 or 12 joins, while one with level 13 waits.
    if (level >= 0 && level <= Data().GetFarthestLevelNumber(chapter))
      Data().ActivateCharacterMissions(character, chapter);
  }
}

void MissionsManager::FindNewTiles() {
  // Taking the values out reports the tiles of a level only once. On the next check both are
  // empty, which also clears the old news.
  news.newCollectTileMissionId = std::exchange(lastTilesColletedMissionId, "");
  news.newCollectTileSpriteName = std::exchange(lastTilesColletedSpriteName, "");
  if (!news.newCollectTileMissionId.empty())
    OnCollectedTilesInMap(news.newCollectTileMissionId, news.newCollectTileSpriteName);
}

void MissionsManager::FindNewActive(Name chapter) {
  news.newActiveMissionId.clear();
  const Ids fresh =
      TakeUnseen(activeMissionsIdByChapterName[chapter], Data().GetActiveMissionsIdForChapterName(chapter));
  if (fresh.empty()) return;
  const Ids presentable = Data().GetMissionsValidForActivation(fresh);
  // Only the last presentable mission is shown, while the event carries all fresh ones. For fresh
  // a, b, c with a and b presentable, b is chosen; if b was already processed, nothing is shown,
  // not even a.
  if (!presentable.empty() && !Data().IsProcessedActiveMission(presentable.back()))
    news.newActiveMissionId = presentable.back();
  OnActivateMission(fresh);
}

void MissionsManager::FindNewCompleted(Name chapter) {
  news.newCompletedMissionId.clear();
  const Ids fresh = TakeUnseen(completedMissionsIdByChapterName[chapter],
                               Data().GetCompletedActiveMissionsForChapter(chapter));
  if (fresh.empty()) return;
  if (!Data().IsProcessedCompletedMission(fresh.back())) news.newCompletedMissionId = fresh.back();
  OnCompletedMission(fresh);
}

void MissionsManager::ExecuteMapMissionsProcess(bool updateMapMissionsData) {
  const WindowManager* windows = WindowManager::Current();
  // Returning before the checks leaves unseen missions and collected tiles untouched, so a later
  // call can still report them.
  if (windows && windows->CurrentPopup() && windows->CurrentPopup()->Id() == WindowId::NextPlanetPopup)
    return;
  if (updateMapMissionsData) OnMapFlowPreChecks();
  OnUpdatedMapMissions();
  if (!HasMapMissionsToShow()) return;
  // Without a view nothing would report the end, so the news is finished at once and still saved
  // as processed.
  View() ? View()->ExecuteMapMissionsProcess(news) : HandleOnFinishMapMissionsProcess();
}

bool MissionsManager::IsRunningMissionProcess() const { return View() && View()->RunningMissionProcess(); }

bool MissionsManager::IsShowingAnything() const {
  return IsRunningMissionProcess() || (View() && View()->ExecutingCollectMissions());
}

void MissionsManager::HandleOnFinishMapMissionsProcess() {
  // The news is emptied before the event is raised, so listeners already find
  // HasMapMissionsToShow() false.
  const MissionNews shown = std::exchange(news, {});
  if (!shown.newActiveMissionId.empty()) Data().SaveProcessedActiveMissionId(shown.newActiveMissionId);
  if (!shown.newCompletedMissionId.empty())
    Data().SaveProcessedCompletedMissionId(shown.newCompletedMissionId);
  OnFinishMapMissionsProcess();
}

void MissionsManager::ShowMissionsPopup(const Ids& missionsIdToShow,
                                        const Ids& missionsIdToDisableEntryAnim) {
  if (View()) View()->ShowMissionsPopup(missionsIdToShow, missionsIdToDisableEntryAnim);
}

void MissionsManager::HideMissionsPopup() {
  if (View()) View()->HideMissionsPopup();
}

void MissionsManager::ShowMissionsButton() {
  if (View()) View()->ShowMissionsButton();
}

// ---- Collecting a mission ----

void MissionsManager::ExecuteRewardsSequenceForMissionId(Name missionId, bool showMissionsPopupOnFinish) {
  const auto info = Data().GetCollectedMissionInfoForMissionId(missionId);
  if (info && View() && !Data().IsCollectedMission(missionId))
    View()->ExecuteRewardsSequence(*info, showMissionsPopupOnFinish);
}

void MissionsManager::SaveCollectedMissionId(const CollectedMissionInfo& info) {
  if (info.missionId.empty() || Data().IsCollectedMission(info.missionId)) return;
  // The transaction is held until the function returns, by either path, so the listeners of the
  // events below also run inside it.
  Hold transaction = PlayerSave::BeginTransaction(this);
  Data().SaveCollectedMissionId(info.missionId);
  OnCollectReward(info.missionId);
  if (!info.levelUp) return;
  Data().SaveCharacterMissionCompletedXP(info.characterName, info.chapterName, info.targetXP);
  OnCharacterLevelUp(info.characterName, info.missionId);
  // Checked after the experience is saved, so that the level just completed counts.
  if (Data().IsFinishedCharacterMissionLevels(info.characterName, info.chapterName))
    OnCharacterMaxLevel(info.characterKey);
}

// ---- In a level ----

CollectMissionRecord MissionsManager::BeginLevel(Name chapter, int levelNumber) {
  // Tiles kept in the previous level must stay saved, so SaveTiles must not take them back in this
  // one.
  areTilesKept = false;
  activeCollectTileMissionDatas = Data().GetActiveCollectTileMissionDatasForLevel(chapter, levelNumber, true);
  return activeCollectTileMissionDatas.empty() ? nullptr : activeCollectTileMissionDatas.front();
}

void MissionsManager::ActivateTileCollecting(Component& spawner) {
  missionSpawnerController = spawner;
  // Requires that BeginLevel has found a mission; at() throws on an empty list.
  lastCollectMissonId = activeCollectTileMissionDatas.at(0)->id;
  OnActivateMissionTileCollecting(lastCollectMissonId);
}

bool MissionsManager::SaveTiles(const std::vector<CollectTileData>& tilesColleted) {
  const auto isAny = [](const CollectTileData& tiles) { return tiles.count > 0; };
  if (activeCollectTileMissionDatas.empty() || std::ranges::none_of(tilesColleted, isAny)) return false;
  // The counts passed in are totals for the level, so kept ones are taken back first. If 3 tiles
  // were kept and 5 are collected at the end, the mission gains 5, not 8.
  if (std::exchange(areTilesKept, false))
    for (const CollectMissionRecord& mission : activeCollectTileMissionDatas)
      PlayerSave::Card().missions.TakeBackTilesOfMission(mission->id);
  Data().AddTilesCollectedToMissions(activeCollectTileMissionDatas, tilesColleted);
  return true;
}

void MissionsManager::KeepTiles(const std::vector<CollectTileData>& tilesColleted) {
  areTilesKept = SaveTiles(tilesColleted);
}

void MissionsManager::CollectTiles(const std::vector<CollectTileData>& tilesColleted) {
  if (!SaveTiles(tilesColleted)) return;
  // The tiles are added to all missions of the level, but only the first is reported, with the
  // icon of its first tile type. That mission must therefore have at least one tile type.
  const CharacterLevelCollectTileMissionData& first = *activeCollectTileMissionDatas.front();
  lastTilesColletedMissionId = first.id;
  lastTilesColletedSpriteName = first.tileTypesToCollect.front().icon;
  OnCollectedTile(first.id);
}

const IMissionTileSource* MissionsManager::TileSource() const {
  // Gives null if no component is set or if it doesn't implement the interface, so callers check
  // the result.
  return dynamic_cast<const IMissionTileSource*>(missionSpawnerController.Get());
}

CollectMissionRecord MissionsManager::GetCurrentCollectMission() const {
  // The mission list stays filled after a level ends, so the tile source decides whether a mission
  // is current.
  return TileSource() && !activeCollectTileMissionDatas.empty() ? activeCollectTileMissionDatas.front()
                                                                : nullptr;
}

int MissionsManager::GetCurrentCollectedTilesNotSaved() const {
  return TileSource() ? TileSource()->CollectedTiles() : 0;
}

MissionTileIndicator* MissionsManager::GetMissionTileIndicator() const {
  return TileSource() ? TileSource()->Indicator() : nullptr;
}

}  // namespace qv
