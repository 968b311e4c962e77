/*
 * Flies a collected tile from its level's node on the map to the mission it counts towards, or to
 * the button that opens the missions. Fly finds the start, the picture and the template, asks Goal
 * for the destination, and moves a new object along a curved path. On arrival it swaps the picture
 * for particles. Whether or not a flight was possible, the routine schedules the removal of its
 * own object and announces that the movement is finished.
 */
#include "screens/missions/CollectTilesReward.h"

#include "app/atlases/AtlasLoader.h"
#include "core/AudioEventsBroadcaster.h"
#include "data/BlackBoard.h"
#include "map/nodes/AbstractLevelButton.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Button.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/missions/MissionsPopup.h"
#include "screens/rewards/OverWindows.h"

namespace qv {

const EnumNames& NamesOf(CollectTilesReward::ObjectType) {
  static const EnumNames names{"PARTICLE", "SPRITE"};
  return names;
}

const EnumNames& NamesOf(CollectTilesReward::MovementMode) {
  static const EnumNames names{"GO_TO_MISSIONS_BUTTON", "GO_TO_MISSION"};
  return names;
}

void CollectTilesReward::Describe(ClassDescription& is) {
  is.Named("CollectTilesReward");
  is.Field("particlePrefab", &CollectTilesReward::particlePrefab);
  is.Field("spritePrefab", &CollectTilesReward::spritePrefab);
  is.Field("objectType", &CollectTilesReward::objectType);
  is.Field("movementMode", &CollectTilesReward::movementMode);
  is.Field("timeToReach", &CollectTilesReward::timeToReach);
  is.Field("timeToDestroyAfterReach", &CollectTilesReward::timeToDestroyAfterReach);
  is.Field("sfxWhenReach", &CollectTilesReward::sfxWhenReach);
  is.Field("pathType", &CollectTilesReward::pathType);
  is.Field("ease", &CollectTilesReward::ease);
}

Routine CollectTilesReward::Fly(std::string tile, std::string missionId, int level) {
  const MapController* map = MapController::Current();
  // A level below 1 stands for the level number on the BlackBoard.
  if (level < 1) level = BlackBoard::Instance()->levelNumber;
  // Nodes are counted from 0, so level 12 has index 11.
  const AbstractLevelButton* node = map ? map->pathDrawer->GetBaseFromLevelIndex(level - 1) : nullptr;
  const Sprite* picture = AtlasLoader::Active().GetGameSpriteFromAtlas(tile);
  const Ref<SceneObject> model = objectType == ObjectType::SPRITE ? spritePrefab : particlePrefab;
  if (node && picture && model) {
    const vec3 start = InterfacePoint(node->Place().Position(), *map->cameraMap);
    // Keeps the depth of the start, because the goal has only two coordinates.
    const vec3 end(Goal(missionId), start.z);
    SceneObject& flyingTile = GetWorld().Instantiate(*model, &Object());
    flyingTile.Place().SetPosition(start);
    auto* face = flyingTile.FindInTree<SpriteRenderer>();
    if (face) face->sprite = picture;
    ShowOverWindows(flyingTile);

    // The path bends through the midpoint, moved 0.5 to the right. From (0, 0) to (4, 2) it passes
    // (2.5, 1).
    const std::vector<vec3> way{(start + end) / 2.0f + vec3(0.5f, 0, 0), end};
    co_await MoveAlong(flyingTile, way, timeToReach, pathType).Ease(ease);
    if (!sfxWhenReach.empty()) AudioEventsBroadcaster::SendAudioEvent(sfxWhenReach);
    // Hides only the picture, so the object remains for the particles to finish.
    if (face) face->SetEnabled(false);
    // Particles that trailed the tile are stopped, while those that were idle play now, as an
    // effect on arrival.
    if (auto* sparks = flyingTile.FindInTree<ParticleSystem>())
      sparks->IsPlaying() ? sparks->Stop() : sparks->Play();
  }
  // The countdown begins here, after the flight, and the event below doesn't wait for it.
  Object().DestroyAfter(timeToDestroyAfterReach);
  OnFinishedMovement();
}

// Returns the position of the mission in the list, or of the button that opens the list if the list is
// closed.
vec2 CollectTilesReward::Goal(const std::string& missionId) const {
  const MissionsPopupWindowLogic* list = MissionsPopupWindowLogic::Current();
  // In this mode a closed list falls through to the button below. Without a hub window the goal is
  // the origin.
  if (list && movementMode == MovementMode::GO_TO_MISSION)
    return list->GetMissionButtonCollectTileTargetPosition(missionId);
  const BrivoBayWindow* hub = BrivoBayWindow::Current();
  return hub ? hub->missions->missionsButton->Place().Position() : vec3(0);
}

}  // namespace qv
