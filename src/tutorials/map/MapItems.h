#pragma once

#include "tutorials/items/AbstractTutorialItem.h"
#include "ui/windows/WindowId.h"

// Items that steer a map.

namespace qv {

// Lets some seconds pass, in which nothing can be pressed.
class WaitTimeTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  float waitTime = 1;

 protected:
  void Begin() override { FinishAfter(Wait()); }

 private:
  Routine Wait();
};

// Locks the map for the rest of the lesson, once it stands.
class LockMapTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override { FinishAfter(Lock()); }

 private:
  Routine Lock();
};

// Lets the camera glide to a level.
class GoToNodeMapTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int nodeNum = 0;  // from 1
  float time = 0;   // seconds

 protected:
  void Begin() override { FinishAfter(Go()); }

 private:
  Routine Go();
};

// Has the missions look for news, and the hub's window show them.
class UpdateMapMissionsStatusTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Does what a tap on a level's node does.
class OpenButtonLevelInfoTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int levelNumber = 0;

 protected:
  void Begin() override;
};

// Opens a popup for a level of this map, whether or not it can be reached.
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
