#pragma once

#include "data/config/Progression.h"
#include "data/levels/Reward.h"
#include "missions/MissionRecords.h"

// How far one mission has come, by the configuration and the player's save.

namespace qv {

CharacterLevelMissionType KindOf(const Mission* mission);

// The number of the last level that was won in a chapter; 0 before the first.
int FarthestLevelNumber(const std::string& chapter);

// 1 or more once it is completed. The way to a level is below 0 before it begins.
float CompletionOf(const Missions::MissionInfo& info);

// One entry for each kind that the mission asks for.
std::vector<CollectTileData> TilesCollectedFor(const CollectTileMission& mission);

// Null for what is no mission of the three kinds.
MissionRecord RecordOf(const Missions::MissionInfo& info);

// Why nobody could ever fulfil it; empty for a sound mission.
std::string FaultOf(const Missions::MissionInfo& info, const Progression& journey);

// A level's rewards as they are given.
std::vector<Reward> AsRewards(const std::vector<MissionReward>& rewards, const std::string& chapter);

}  // namespace qv
