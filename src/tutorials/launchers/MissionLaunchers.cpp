/*
 * Starts tutorials at points in the life of mission tiles: activation of the mission, creation,
 * landing and destruction. Creation and destruction need a single event, while the other two
 * launchers take a second step after their first event and therefore handle untilLaunch
 * themselves.
 */
#include "tutorials/launchers/MissionLaunchers.h"

#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/missions/MissionTile.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"

namespace qv {

void OnActivateMissionTileCollectingTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnActivateMissionTileCollectingTutorialLauncher");
}

void OnActivateMissionTileCollectingTutorialLauncher::WhenCreated() {
  // If the mission was activated before the level's tutorials were created, its event has already been
  // raised, so wait for the start of play instead.
  if (MissionsManager::Current() && !MissionsManager::Current()->GetCurrentCollectMissionId().empty())
    return LaunchOn(Match3Logic::OnStartGame);
  MissionsManager::OnActivateMissionTileCollecting.Subscribe(&untilLaunch, [this](const std::string&) {
    // End the old subscription before adding the new one. In the reverse order, EndAllOwned would
    // also remove the subscription to OnStartGame.
    untilLaunch.EndAllOwned();
    LaunchOn(Match3Logic::OnStartGame);
  });
}

void OnCreatedMissionTileTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnCreatedMissionTileTutorialLauncher");
}

void OnCreatedMissionTileTutorialLauncher::WhenCreated() { LaunchOn(MissionTile::OnCreated); }

void OnLandedMissionTileTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnLandedMissionTileTutorialLauncher");
}

void OnLandedMissionTileTutorialLauncher::WhenCreated() {
  // The subscription stays after the first tile, so every new mission tile gets its own routine
  // until one of them launches.
  MissionTile::OnCreated.Subscribe(&untilLaunch,
                                   [this](MissionTile& tile) { Start(LaunchWhenLanded(tile)); });
}

Routine OnLandedMissionTileTutorialLauncher::LaunchWhenLanded(Ref<MissionTile> tile) {
  // The tile can be destroyed during the wait, so it is checked again each frame before the
  // board's state.
  do co_await NextFrame();
  while (tile && !tile->IsGone() && !Match3Manager::Instance()->logic->IsBoardStable());
  // If the tile is gone, the subscription remains for later tiles. If untilLaunch owns nothing,
  // the routine of another tile has already launched, and this one must not request the item
  // again.
  if (!tile || tile->IsGone() || untilLaunch.OwnsNothing()) co_return;
  untilLaunch.EndAllOwned();
  PlayTutorialItems();
}

void OnWillDestroyMissionTileTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnWillDestroyMissionTileTutorialLauncher");
}

void OnWillDestroyMissionTileTutorialLauncher::WhenCreated() { LaunchOn(MissionTile::OnWillDestroy); }

}  // namespace qv
