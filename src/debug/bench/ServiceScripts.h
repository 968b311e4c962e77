#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/cloud/IFileDownloader.h"
#include "tutorials/launchers/AbstractTutorialLauncher.h"

// Test scripts for missions, lives, tutorials, popups and the cloud.

namespace qv {

class CollectTilesReward;

// For use on a map: lets a mission's tile fly from a level's node to the mission that collects it.
class CollectTileRewardTest : public Component {
 public:
  static void Describe(ClassDescription& is);
  void DoDoobering();

  Ref<CollectTilesReward> reward;  // the template to instantiate
  int initNodelevelNumber = 4;
  std::string missionTileSprite = "map_scrap";
};

// For use in a level with a mission: adds tiles as if they had been collected.
class CollectTileTest : public Component {
 public:
  struct Tiles {
    static void Describe(ClassDescription& is);
    int tileType = 0;
    int count = 0;
  };

  static void Describe(ClassDescription& is);
  void Collect();

  std::vector<Tiles> collectedTiles;
};

// Uploads a small file to the cloud and downloads it. The results are logged as errors, so that they stand
// out.
class TestCloudManager : public Component {
 public:
  static void Describe(ClassDescription& is);
  void LoadFromCloud();
  void SaveInCloud() { Start(Save()); }

 private:
  IFileDownloader& Transfer();
  Routine Save();

  std::unique_ptr<IFileDownloader> cloudDownloader;
};

// Opens the popup for conflicting saves, with made-up data.
class TestDataConfigPopup : public Component {
 public:
  static void Describe(ClassDescription& is);
  void LaunchDataConflictPopup();
};

// Takes a life when A is pressed.
class TestDecreaseLife : public Component {
 public:
  static void Describe(ClassDescription& is);
  void EachFrame() override;
};

// Shows buttons for the popups that follow a mission.
class TestProgressPopup : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;

 private:
  void Draw();
  Routine ShowProgress();
};

// Starts its tutorial when a key is pressed.
class TestTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void EachFrame() override;

  std::string key = "Y";
};

}  // namespace qv
