/*
 * Adds component classes for moving scenery to the shared ClassRegistry<Component>. RegisterScene
 * calls the function after its own groups, and both fill the same registry. The function keeps no
 * state of its own. The statements group related classes, and a class that is missing from both
 * functions is not registered by them.
 */
#include "scene/RegisterMovingScenes.h"

#include "platform/describe/ClassRegistry.h"
#include "scene/actors/ParameterFollower.h"
#include "scene/actors/ThuddoBrivoAnimationBehaviour.h"
#include "scene/battles/BattleActorController.h"
#include "scene/battles/DrennosBattles.h"
#include "scene/battles/VellumorAirBattleController.h"
#include "scene/corridor/ModuleGenerator.h"
#include "scene/corridor/MoveCameraBehaviour.h"
#include "scene/idle/Creatures.h"
#include "scene/idle/Friends.h"
#include "scene/idle/Scavengers.h"
#include "scene/idle/Ships.h"
#include "scene/idle/YsmeraiWreckageController.h"
#include "scene/press/SteamParticlesController.h"
#include "scene/press/WallController.h"
#include "scene/press/WallPressJ6W3Behaviour.h"
#include "scene/runner/ActorRunnerController.h"
#include "scene/runner/Obstacles.h"
#include "scene/runner/RunnerScripts.h"
#include "scene/scripts/DrennosCrossingDesertController.h"
#include "scene/scripts/NightWorms.h"
#include "scene/scripts/PeckersKR6Controller.h"
#include "scene/scripts/TurnOnQuintelarCorvathController.h"
#include "scene/scripts/VaskoriumArrivingController.h"
#include "scene/scripts/VellumorBarWalkingController.h"
#include "scene/worm/AsteroidWormAnimationsController.h"
#include "scene/worm/AsteroidWormDestroyerController.h"

namespace qv {

// To register another component, include its header above and add its class to a fitting group.
// Some headers are named after a topic rather than a class, such as Obstacles.h, so a class may
// not have a header of its own name.
void RegisterMovingScenes() {
  // This has to be a reference, so that the classes go into the shared registry and not into a
  // local copy.
  auto& components = ClassRegistry<Component>::All();
  // The result of Add accepts a further Add, which allows a group to be written as one chain.
  // Splitting a chain into several statements registers the same classes.
  components.Add<ActorRunnerController>()
      .Add<DrennosRunningKR6Controller>()
      .Add<DrennosSleepyKR6Controller>();
  components.Add<FinishLineRunnerLevelsController>().Add<ParameterFollower>();
  components.Add<PotholeController>().Add<PotholeLauncher>().Add<RockGroup>().Add<RockDisabler>();
  components.Add<YsmeraiWreckageController>();
  components.Add<ThuddoBrivoAnimationBehaviour>();
  components.Add<WallController>().Add<SteamParticlesController>().Add<WallPressJ6W3Behaviour>();
  components.Add<AsteroidWormDestroyerController>().Add<AsteroidWormAnimationsController>();
  // Unlike the other statements, this calls a static function of the class itself. Keep it
  // together with the registration above when moving the worm's classes.
  AsteroidWormDestroyerController::AddToLayouts();

  // Each Add names a single class, so the related battle controllers are listed one by one.
  components.Add<BattleActorController>().Add<ShipBattleActorController>().Add<BattleCoreMemController>();
  components.Add<DrennosScavengersBattleCoreMemController>().Add<DrennosSkivrelBattleController>();
  components.Add<VellumorAirBattleController>();

  components.Add<DrennosCrossingDesertController>()
      .Add<KR6AndWormAtNightController>()
      .Add<MurKothController>();
  components.Add<PeckersKR6Controller>()
      .Add<VellumorBarWalkingController>()
      .Add<VaskoriumArrivingController>();
  components.Add<TurnOnQuintelarCorvathController>().Add<ButtonQuintelarCorvathBehaviour>();

  components.Add<SkivrelHeroicController>().Add<SkivrelCoreController>().Add<SkivrelRescueHeroicController>();
  components.Add<SkivrelLaunchNetActorController>();
  components.Add<IdleWormController>().Add<IdleFerrulakController>().Add<IdlePeckersController>();
  components.Add<QuintelarCorvathQuenmarActorController>().Add<ShipIdleFlyingActorController>();
  components.Add<DrennosQuenmarKR6Controller>()
      .Add<KR6SparkyActorController>()
      .Add<LumbraxYsmeraiController>();
  components.Add<VellumorBarCharacterController>();

  // Only used by the developers' scene "workshop".
  components.Add<ModuleItem>().Add<Module>().Add<ModuleGenerator>().Add<MoveCameraBehaviour>();
}

}  // namespace qv
