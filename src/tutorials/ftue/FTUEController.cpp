/*
 * Routes scene loads and unloads to one of two groups of tweaks: the game scene goes to gameFTUE,
 * other scenes to progressionFTUE, apart from a few that are skipped. Both groups start their
 * coroutines on this component, so StopRoutines ends the tweaks of both at once. The groups keep
 * references to the lists in DataConf::active, which must therefore outlive them.
 */
#include "tutorials/ftue/FTUEController.h"

#include "data/config/DataConf.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void FTUEController::Describe(ClassDescription& is) { is.Named("FTUEController"); }

void FTUEController::InitComponent() {
  World& world = GetWorld();
  world.onSceneLoaded.Subscribe(this, [this](Scene& scene, LoadMode) { HandleOnSceneLoaded(scene.name); });
  world.onSceneUnloaded.Subscribe(this, &FTUEController::HandleOnSceneUnloaded);
  gameFTUE.emplace(*this, DataConf::active.ftue.ftueGameTweaks);
  progressionFTUE.emplace(*this, DataConf::active.ftue.ftueProgressionTweaks);
  // This scene was loaded before the subscriptions above, so its event is not received here. The
  // handler uses the groups, so this call must follow both emplace calls.
  HandleOnSceneLoaded(world.ActiveScene().name);
}

void FTUEController::WhenDestroyed() {
  // The groups exist only after InitComponent has run.
  if (gameFTUE) gameFTUE->Destroy();
  if (progressionFTUE) progressionFTUE->Destroy();
}

void FTUEController::HandleOnSceneLoaded(const std::string& scene) {
  if (scene == GameNames::GAME_SCENE)
    gameFTUE->SceneLoaded(scene);
  else if (scene != GameNames::GAME_EMPTY && scene != GameNames::EVENT_SCENE)
    progressionFTUE->SceneLoaded(scene);
}

void FTUEController::HandleOnSceneUnloaded(const std::string& scene) {
  StopRoutines();
  if (scene == GameNames::GAME_SCENE)
    gameFTUE->SceneUnloaded(scene);
  else if (scene != GameNames::GAME_EMPTY)
    progressionFTUE->SceneUnloaded(scene);
}

void FTUEStepIdByLevelNumber::Describe(ClassDescription& is) {
  is.Field("levelNumber", &FTUEStepIdByLevelNumber::levelNumber);
  is.Field("times", &FTUEStepIdByLevelNumber::times);
}

void FTUEStepIdByTileType::Describe(ClassDescription& is) {
  is.Field("tileType", &FTUEStepIdByTileType::tileType);
}

}  // namespace qv
