#pragma once

#include "data/config/Progression.h"
#include "data/levels/Reward.h"
#include "missions/MissionRecords.h"

// Calculates the progress of a mission from the configuration and the player's save.

namespace qv {

CharacterLevelMissionType KindOf(const Mission* mission);

// Returns the number of the last level won on a planet, or 0 if none has been won.
int FarthestLevelNumber(const std::string& chapter);

// Returns the completed fraction, which is 1 or more for a completed mission. If the mission is to reach a
// level, the fraction is negative before the activation level.
float CompletionOf(const Missions::MissionInfo& info);

// Returns one entry for each type of tile that the mission requires.
std::vector<CollectTileData> TilesCollectedFor(const CollectTileMission& mission);

// Returns null if the mission doesn't belong to one of the three known types.
MissionRecord RecordOf(const Missions::MissionInfo& info);

// Returns the reason why the mission could never be completed, or an empty string if it is valid.
std::string ErrorOf(const Missions::MissionInfo& info, const Progression& journey);

// Converts the configured rewards of a character's level to the rewards that are granted.
std::vector<Reward> AsRewards(const std::vector<MissionReward>& rewards, const std::string& chapter);

}  // namespace qv
