#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/cloud/IFileDownloader.h"
#include "tutorials/launchers/AbstractTutorialLauncher.h"

// Scripts of the bench that try missions, lives, lessons, popups and the cloud.

namespace qv {

class CollectTilesReward;

// On a map: flies a mission's tile from a level's node to the missions.
class CollectTileRewardTest : public Component {
 public:
  static void Describe(ClassDescription& is);
  void DoDoobering();

  Ref<CollectTilesReward> reward;  // a template
  int initNodelevelNumber = 4;
  std::string missionTileSprite = "map_scrap";
};

// In a level with a mission: books tiles as if they had been collected.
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

// Sends a small file to the cloud and fetches it. The answers are logged as errors, so that they stand out.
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

// Shows the choice between two saves that do not exist.
class TestDataConfigPopup : public Component {
 public:
  static void Describe(ClassDescription& is);
  void LaunchDataConflictPopup();
};

// The key A takes a life.
class TestDecreaseLife : public Component {
 public:
  static void Describe(ClassDescription& is);
  void EachFrame() override;
};

// Buttons for the popups that follow a mission.
class TestProgressPopup : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;

 private:
  void Draw();
  Routine ShowProgress();
};

// Plays its lesson at a key.
class TestTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void EachFrame() override;

  std::string key = "Y";
};

}  // namespace qv
