#pragma once

#include "tutorials/items/AbstractTutorialItem.h"
#include "ui/windows/WindowId.h"

// Tutorial items that control a map.

namespace qv {

// Blocks all input for a fixed time.
class WaitTimeTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  float waitTime = 1;

 protected:
  void Begin() override { FinishAfter(Wait()); }

 private:
  Routine Wait();
};

// Waits until the map has been built, and locks it for the rest of the tutorial.
class LockMapTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override { FinishAfter(Lock()); }

 private:
  Routine Lock();
};

// Moves the camera to a level's node.
class GoToNodeMapTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int nodeNum = 0;  // number of the level, from 1
  float time = 0;   // duration in seconds

 protected:
  void Begin() override { FinishAfter(Go()); }

 private:
  Routine Go();
};

// Updates the state of the missions, and then the hub's window.
class UpdateMapMissionsStatusTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Opens a level's popup, as if the player had tapped its node.
class OpenButtonLevelInfoTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int levelNumber = 0;

 protected:
  void Begin() override;
};

// Opens a popup for a level of this map, even if the player can't reach the level yet.
class OpenLevelInfoPopup : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int levelNumber = 0;
  int difficulty = 0;
  bool isFarthestLevel = false;
  WindowId popup = WindowId::LevelInfoPopup;

 protected:
  void Begin() override;
};

}  // namespace qv
