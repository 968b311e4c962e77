#pragma once

#include "engine/collecting/SpecificTileSpawnerController.h"
#include "missions/MissionsManager.h"

namespace qv {

class MissionTile;

// Information about the mission whose tiles a level contains.
struct MissionTileData {
  int tileType = 0;
  int current = 0;  // collected before this level
  int total = 0;
  int color = 0;
  std::string rendererName;
};

// Adds a mission's tiles to the boards of a level, with a probability that increases as the level progresses.
// Collected tiles fly to a counter, and count for the mission once the level is won.
class MissionSpawnerController : public ProbabilitySpawnerController, public IMissionTileSource {
 public:
  static constexpr const char* GO_NAME_MISSION_SPAWNER = "MissionSpawnerController";
  static void Describe(ClassDescription& is);

  // Creates the controller if the selected level belongs to a mission. Must be called before the boards are
  // initialised.
  static void SetUpForChosenLevel();

  void InitData(const MissionTileData& data);
  void InitComponent() override;

  static int MissionTileType();
  int CollectedTiles() const override { return deletedTiles; }
  MissionTileIndicator* Indicator() const override;
  // Adds the collected tiles to the mission once the level has been won. This includes tiles that reach the
  // counter later.
  void KeepTiles();
  // Returns a probability in percent: the fraction of moves used or of goals completed, whichever is larger.
  // The result is at most maxProbability.
  int CalculeProbability() const;

  int maxTilesToSpawnInLevel = 7;
  int maxProbability = 60;

 protected:
  void CheckSpawners() override;
  bool CanSpawnByProbability() override;

 private:
  void SetUpCounter();
  void SendToCounter(MissionTile& tile);
  std::vector<CollectTileData> CollectedTileData() const { return {{MissionTileType(), deletedTiles}}; }
  void HandOver();

  MissionTileData missionTileData;
  Ref<MissionTileIndicator> missionIndicator;
  int deletedTiles = 0;  // number of tiles that have reached the counter
  bool isWon = false;
  bool collected = false;
};

}  // namespace qv
