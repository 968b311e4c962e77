/*
 * Turns events of the MissionsManager into analytics reports. Each handler receives a mission ID
 * or a list of them and has MomentOf collect the shared data, such as the map, the character and
 * the level numbers. Progress adds the share of tiles collected so far, and a level-up adds the
 * character's level. No state is kept here, so a report reflects what the manager and the save
 * hold when the event is handled.
 */
#include "analytics/hub/Reporters.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// A null record fails both tests and gets an empty type, as does a mission of another type.
std::string GetMissionType(const MissionRecord& mission) {
  if (mission && mission->type == CharacterLevelMissionType::PROGRESS)
    return MissionReporter::MISSION_TYPE_PROGRESSION;
  if (mission && mission->type == CharacterLevelMissionType::COLLECT)
    return MissionReporter::MISSION_TYPE_COLLECT;
  return "";
}

float TilesIn(const std::vector<CollectTileData>& kinds) {
  float count = 0;
  for (const CollectTileData& kind : kinds) count += static_cast<float>(kind.count);
  return count;
}

float GetCollectMissionTilePercentageType(const MissionRecord& mission) {
  const auto* collecting = dynamic_cast<const CharacterLevelCollectTileMissionData*>(mission.get());
  // A null mission or one of another class gives 0 here, and the test in the next line then avoids
  // both the division and the null pointer. Collecting 3 of 6 tiles of one kind and 1 of 4 of
  // another gives 4 / 10 = 0.4, a fraction and not a percentage.
  const float wanted = collecting ? TilesIn(collecting->tileTypesToCollect) : 0;
  return wanted > 0 ? TilesIn(collecting->tileTypesCollected) / wanted : 0;
}

}  // namespace

void MissionReporter::Describe(ClassDescription& is) {
  is.Extends<Reporter>();
  is.Named("MissionReporter");
}

void MissionReporter::WhenCreated() {
  ReportOn(MissionsManager::OnActivateMission, &MissionReporter::SendMissionsActivate);
  ReportOn(MissionsManager::OnCollectedTile, &MissionReporter::SendMissionsProgress);
  ReportOn(MissionsManager::OnCompletedMission, &MissionReporter::SendMissionsCompleted);
  ReportOn(MissionsManager::OnCollectReward, &MissionReporter::SendMissionsRewardCollected);
  ReportOn(MissionsManager::OnCharacterLevelUp, &MissionReporter::SendCharacterLevelUp);
}

void MissionReporter::SendMissionsActivate(const std::vector<std::string>& missionIds) {
  for (const std::string& id : missionIds) hub->Send(Reports::GameAction_Mission_Assigned{MomentOf(id)});
}

void MissionReporter::SendMissionsProgress(const std::string& missionId) {
  if (missionId.empty()) return;
  const MissionRecord mission = MissionsManager::Current()->Data().GetMissionData(missionId);
  hub->Send(Reports::GameAction_Mission_Progress{MomentOf(missionId),
                                                 GetCollectMissionTilePercentageType(mission)});
}

void MissionReporter::SendMissionsCompleted(const std::vector<std::string>& missionIds) {
  for (const std::string& id : missionIds) hub->Send(Reports::GameAction_Mission_Complete{MomentOf(id)});
}

void MissionReporter::SendMissionsRewardCollected(const std::string& missionId) {
  if (!missionId.empty()) hub->Send(Reports::GameAction_Mission_RewardCollect{MomentOf(missionId)});
}

void MissionReporter::SendCharacterLevelUp(const std::string& characterName, const std::string& missionId) {
  if (characterName.empty()) return;
  Reports::MissionMoment moment = MomentOf(missionId);
  // The name from the event replaces the one looked up from the mission, so that the name and the
  // level below belong to the same character.
  moment.characterName = characterName;
  const int level = MissionsManager::Current()->GetCurrentCharacterLevel(characterName, moment.mapID) + 1;
  hub->Send(Reports::GameAction_Character_LevelUp{moment, level});
}

Reports::MissionMoment MissionReporter::MomentOf(const std::string& missionId) const {
  // Requires a current MissionsManager and a loaded save, as neither is checked here.
  const MissionsManager& missions = *MissionsManager::Current();
  return {.playerID = player->GetPlayerId(),
          .mapID = player->GetMapId(),
          .missionID = missions.GetMissionOrderId(missionId),
          .characterName = missions.GetCharacterNameForMissionId(missionId),
          .type = GetMissionType(missions.Data().GetMissionData(missionId)),
          .maxLevel = player->GetMaxLevel(),
          .levelNumber = player->GetLastLevel()};
}

}  // namespace qv
