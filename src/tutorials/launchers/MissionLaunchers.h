#pragma once

#include "tutorials/launchers/AbstractTutorialLauncher.h"

// Launchers for events of mission tiles.

namespace qv {

class MissionTile;

// Fires when play starts in a level with mission tiles.
class OnActivateMissionTileCollectingTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Fires when the first mission tile is created.
class OnCreatedMissionTileTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Fires when the first mission tile is at rest on the board. Tiles that are destroyed by a chain reaction
// before that don't count.
class OnLandedMissionTileTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

 private:
  Routine LaunchWhenLanded(Ref<MissionTile> tile);
};

// Fires when the first mission tile is about to be destroyed.
class OnWillDestroyMissionTileTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
