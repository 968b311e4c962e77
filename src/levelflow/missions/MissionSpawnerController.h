#pragma once

#include "engine/collecting/SpecificTileSpawnerController.h"
#include "missions/MissionsManager.h"

namespace qv {

class MissionTile;

// What a level needs to know of the mission whose tiles fall in it.
struct MissionTileData {
  int tileType = 0;
  int current = 0;  // collected before this level
  int total = 0;
  int color = 0;
  std::string rendererName;
};

// Drops a mission's tiles into the boards of a level, the more likely the further the level is. Those that
// are taken fly to a counter, and count for the mission once the level is won.
class MissionSpawnerController : public ProbabilitySpawnerController, public IMissionTileSource {
 public:
  static constexpr const char* GO_NAME_MISSION_SPAWNER = "MissionSpawnerController";
  static void Describe(ClassDescription& is);

  // Makes one if the chosen level counts for a mission; before the level's boards are built.
  static void SetUpForChosenLevel();

  void InitData(const MissionTileData& data);
  void InitComponent() override;

  static int MissionTileType();
  int CollectedTiles() const override { return deletedTiles; }
  MissionTileIndicator* Indicator() const override;
  // The level is won: what the counter shows is the player's from now on.
  void KeepTiles();
  // In percent: the further of moves used and goals reached.
  int CalculeProbability() const;

  int maxTilesToSpawnInLevel = 7;
  int maxProbability = 60;

 protected:
  void CheckSpawners() override;
  bool CanSpawnByProbability() override;

 private:
  void SetUpCounter();
  void SendToCounter(MissionTile& tile);
  std::vector<CollectTileData> Harvest() const { return {{MissionTileType(), deletedTiles}}; }
  void HandOver();

  MissionTileData missionTileData;
  Ref<MissionTileIndicator> missionIndicator;
  int deletedTiles = 0;  // that have reached the counter
  bool isWon = false;
  bool collected = false;
};

}  // namespace qv
