#pragma once

#include "tutorials/launchers/AbstractTutorialLauncher.h"

// Launchers for the tiles of missions.

namespace qv {

class MissionTile;

// Play begins in a level where a mission's tiles fall.
class OnActivateMissionTileCollectingTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The first such tile is made.
class OnCreatedMissionTileTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The first has come to rest on the board, not one that a chain of matches takes on its way.
class OnLandedMissionTileTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

 private:
  Routine LaunchWhenLanded(Ref<MissionTile> tile);
};

// The first is about to be taken.
class OnWillDestroyMissionTileTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
