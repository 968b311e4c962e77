/*
 * Reveals the map by raising three things together: the camera's far plane, the reach of the map's
 * materials and the fallof of the nodes. WhenStarted may start Scan early; otherwise Action does
 * so through Finish, which waits for the scan, reports completion and goes on to RunProjector.
 * LaunchNodes and Finish take isScanning and scanningWasFinished both being false to mean that no
 * scan has begun. Scan and RunProjector both change the far plane and the floor's fade distance,
 * so they have to run one after the other.
 */
#include "map/hologram/MapHologramEffect.h"

#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/hologram/Projector.h"
#include "map/nodes/CustomLineRender2.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/object/World.h"

namespace qv {

namespace {

constexpr const char* REACH = "_Distance";
constexpr const char* FADE = "_FadeDistance";

}  // namespace

void MapHologramEffect::Describe(ClassDescription& is) {
  using Own = MapHologramEffect;
  is.Named("MapHologramEffect");
  is.Field("floorRenderer", &Own::floorRenderer);
  is.Field("buildsRenderer", &Own::buildsRenderer);
  is.Field("timeToFillMap", &Own::timeToFillMap);
  is.Field("delay", &Own::delay);
  is.Field("minHologramFadeDistance", &Own::minHologramFadeDistance);
  is.Field("maxHologramFloorDistance", &Own::maxHologramFloorDistance);
  is.Field("maxHologramDistance", &Own::maxHologramDistance);
  is.Field("finalFarPlane", &Own::finalFarPlane);
  is.Field("maxFadeDistanceHologramCurve", &Own::maxFadeDistanceHologramCurve);
  is.Field("isProjectorEnabled", &Own::isProjectorEnabled);
  is.Field("projectorFxPrefab", &Own::projectorFxPrefab);
  is.Field("brivoProjector", &Own::brivoProjector);
  is.Field("projectorBeam", &Own::projectorBeam);
}

// Limits the camera's view to the sky until the scan starts. If there is a loading screen, the scan starts
// behind it, so that players who return from a level don't see a map without its ground.
void MapHologramEffect::WhenStarted() {
  constexpr float JUST_THE_SKY = 3;
  farPlane = std::exchange(MapController::Current()->cameraMap->farthest, JUST_THE_SKY);
  if (LoadingScreen::isInstanced()) scan = Start(Scan());
}

void MapHologramEffect::Action() {
  // Comes before Finish, which may start the scan. With isScanning set by then, LaunchNodes would
  // skip its delay.
  Start(LaunchNodes());
  MapController::Current()->moveCameraBehaviour->SetEnabled(true);
  AudioEventsBroadcaster::SendAudioEvent("DrennosMap_ProjectionStarts");
  if (isProjectorEnabled && projectorFxPrefab) MakeProjectorEffect();
  Start(Finish());
}

Routine MapHologramEffect::Finish() {
  if (!isScanning && !scanningWasFinished) scan = Start(Scan());
  co_await scan;
  // Reported before RunProjector, which runs until the map is gone and would hold up the flow.
  ActionCompleted();
  co_await RunProjector();
}

Routine MapHologramEffect::LaunchNodes() {
  if (!isScanning && !scanningWasFinished) co_await Seconds(delay);
  MapController::Current()->LaunchInitNodes();
}

void MapHologramEffect::MakeProjectorEffect() {
  MapController& map = *MapController::Current();
  SceneObject& effect = GetWorld().Instantiate(*projectorFxPrefab, vec3(0), quat(1, 0, 0, 0), &map.Object());
  effect.Find<ProjectorFxController>()->Initialize(*map.cameraMap, *map.cameraMap, map.cameraMap->Object(),
                                                   brivoProjector, timeToFillMap);
}

float MapHologramEffect::FloorsFadeDistance() const {
  constexpr float USUAL = 177;
  if (floorRenderer->material && floorRenderer->material->Has(FADE))
    return floorRenderer->material->GetNumber(FADE);
  Debug::Log(Format(
      "[Graphic Quality] Floor material does not include _FadeDistance property. Setting default value: {}",
      USUAL));
  return USUAL;
}

// Sets the property on all materials of the floor and the buildings. The buildings keep sharing their
// materials, which saves draw calls.
void MapHologramEffect::SetOnMap(const char* property, float value) {
  for (int i = 0; i < floorRenderer->MaterialCount(); ++i)
    floorRenderer->OwnMaterial(i).SetNumber(property, value);
  for (const Ref<Renderer>& building : buildsRenderer)
    for (int i = 0; building && i < building->MaterialCount(); ++i)
      if (const Material* shared = building->MaterialAt(i)) shared->Shared().SetNumber(property, value);
}

Routine MapHologramEffect::Scan() {
  Camera& camera = *MapController::Current()->cameraMap;
  const auto& nodes = MapController::Current()->pathDrawer->levels;
  // If farPlane has a value, WhenStarted has already narrowed the view, and the present far plane
  // becomes the lower limit. Otherwise the camera still has its original far plane, which the next
  // line saves.
  const float leastSight = farPlane ? camera.farthest : camera.nearest + 0.01f;
  if (!farPlane) farPlane = camera.farthest;
  // Must be read before FADE is set to its minimum below, because this value is put back at the
  // end.
  const float fadeDistance = FloorsFadeDistance();
  std::optional<float> baseFinalFallof;  // set later, because the nodes may be created during the scan
  const auto scanUpTo = [&](float fraction) {
    // With an original far plane of 200 and a lower limit of 3, a fraction of 0.25 gives 50, and a
    // fraction of 0 gives 3.
    camera.farthest = std::max(*farPlane * fraction, leastSight);
    SetOnMap(REACH, std::max(maxHologramFloorDistance * fraction, 0.1f));
    // Taken once, before any node is scaled, because a later read would return a value that is
    // already scaled. The first node's value serves as the base for all nodes.
    if (!baseFinalFallof && !nodes.empty()) baseFinalFallof = nodes.front()->fallof;
    for (const Ref<AbstractLevelButton>& node : nodes) node->fallof = *baseFinalFallof * fraction;
  };

  isScanning = true;
  SetOnMap(FADE, minHologramFadeDistance);
  for (float time = 0; time < timeToFillMap; time += Object().FrameTime()) {
    scanUpTo(time / timeToFillMap);
    co_await NextFrame();
  }
  // Brings everything to its full value, which the loop stops short of. If timeToFillMap is 0, the
  // loop is skipped and the map appears at once.
  scanUpTo(1);
  SetOnMap(REACH, maxHologramDistance);
  SetOnMap(FADE, fadeDistance);
  isScanning = false;
  scanningWasFinished = true;
}

Routine MapHologramEffect::RunProjector() {
  constexpr float WIDENING = 20;  // units per second
  if (projectorBeam) projectorBeam->Object().SetActive(true);
  // The map is looked up again after each frame, so that the routine ends when there is none.
  while (const MapController* map = MapController::Current()) {
    Camera& camera = *map->cameraMap;
    const MovePathCameraBehaviour& mover = *map->moveCameraBehaviour;
    // Going from 200 to 300 takes 5 seconds.
    if (camera.farthest < finalFarPlane) camera.farthest += WIDENING * Object().FrameTime();
    // Without a curve, the floor keeps the fade distance that Scan has put back.
    if (!maxFadeDistanceHologramCurve.IsEmpty())
      floorRenderer->OwnMaterial(floorRenderer->MaterialCount() - 1)
          .SetNumber(FADE, maxFadeDistanceHologramCurve.At(mover.T_CurrentDistance));
    if (projectorBeam) {
      // If there is no robot, the beam stays where it is, but its speed is still updated.
      if (const SceneObject* lens = RobotsProjectorPoint())
        projectorBeam->Place().SetPosition(lens->Place().Position());
      projectorBeam->UpdateSpeed(mover.DiffTime());
    }
    co_await NextFrame();
  }
}

}  // namespace qv
