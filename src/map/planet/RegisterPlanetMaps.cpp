/*
 * Adds the component classes of the planets' maps to the shared registry, in one function of
 * chained calls. Each call passes only a type; the names and fields, as far as the classes in
 * these files show, come from a static Describe. The groups follow the folders and topics of the
 * code.
 */
#include "map/planet/RegisterPlanetMaps.h"

#include "map/camera/CameraPath.h"
#include "map/camera/MapCameraController.h"
#include "map/camera/MoveMap.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/cinematics/CameraMoves.h"
#include "map/cinematics/CinematicActor.h"
#include "map/cinematics/CinematicActorsLoader.h"
#include "map/cinematics/SceneDirector.h"
#include "map/hologram/HoloFxController.h"
#include "map/hologram/HoloMaterializationEffect.h"
#include "map/hologram/HologramCollisionPoints.h"
#include "map/hologram/MapHologramEffect.h"
#include "map/hologram/Orlen_LookupFilter.h"
#include "map/hologram/Projector.h"
#include "map/hologram/RenderQueue.h"
#include "map/nodes/LevelButtonRenderers.h"
#include "map/nodes/NumberRenderers.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/CustomActionEnterMapListener.h"
#include "map/planet/MapController.h"
#include "map/planet/MapInput.h"
#include "map/scenery/CargoShips.h"
#include "map/scenery/DesertLife.h"
#include "map/scenery/Landscape.h"
#include "map/scenery/ParticlesTimer.h"
#include "map/scenery/SmallScenery.h"
#include "map/scenery/TurnMapBehaviour.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterPlanetMaps() {
  // Keep this a reference: the calls below have to change the shared registry, not a copy of it.
  auto& all = ClassRegistry<Component>::All();
  all.Add<MapController>()
      .Add<CustomActionEnterMapListener>()
      .Add<ScrollRectMapInput>()
      .Add<MissionContainer>()
      .Add<MapTapReceiver>();

  all.Add<PathDrawer>().Add<PinLevelButtonRenderer>().Add<PinGateButtonRenderer>();
  all.Add<NumberRenderer>();

  all.Add<CameraPath>().Add<CameraPathAnimator>().Add<MovePathCameraBehaviour>();
  all.Add<MapCameraController>().Add<MoveMap>();

  all.Add<SceneDirector>().Add<CinematicActor>().Add<CinematicActorProxy>().Add<CinematicActorsLoader>();
  all.Add<CameraLookAt>().Add<MapCameraShake>();

  all.Add<MapHologramEffect>().Add<ProjectorBeamController>().Add<ProjectorFxController>();
  all.Add<HoloFxController>().Add<ShaderGlicthController>().Add<HoloMaterializationEffect>();
  all.Add<HologramCollisionPoints>().Add<HologramStyle>().Add<Orlen_LookupFilter>();
  all.Add<InvisibilityMaskAssistant>().Add<MapMaterial>();

  // ParticlesTimer looks for ParticleSystemTiming components when its list is empty, so content
  // needs both classes.
  all.Add<MapGround>().Add<MapScatter>().Add<ParticlesTimer>().Add<ParticleSystemTiming>();
  all.Add<TriggerCamera>()
      .Add<TurnMapBehaviour>()
      .Add<PlanetRotation>()
      .Add<PlanetsAnimationController>()
      .Add<GotoMap>();
  // Two classes share a name in different namespaces. Their Describe methods keep them apart with
  // the prefixes "Drennos." and "Vellumor.". The base class CargoShip is not added: its Describe
  // sets no name, and both ships refer to it with Extends.
  all.Add<Drennos::QuintellarCorvathController>().Add<Vellumor::QuintellarCorvathController>();
  // These names also carry their namespace, written with a dot: content refers to
  // "Drennos.MurkothWormController", not to the C++ spelling with colons.
  all.Add<Drennos::MurkothWormController>()
      .Add<Drennos::YsmeraiSpeederController>()
      .Add<Drennos::FerrulakController>();

  // Not used by the game yet.
  all.Add<NumberProgressRenderer>();
}

}  // namespace qv
