/*
 * Plays a scene by starting one routine per step, each of which waits for its own time and then
 * executes its step. The scene can be triggered by the activation of the object or by the loader's
 * final event, whichever comes last. Both lead to TryExecuteActions, where the executing flag
 * prevents a second start. Execute then hands the step to an actor, the camera, an object, the
 * level popup or the map's programmed events.
 */
#include "map/cinematics/SceneDirector.h"

#include "map/cinematics/CameraMoves.h"
#include "map/cinematics/CinematicActor.h"
#include "map/cinematics/CinematicActorsLoader.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/CustomActionEnterMapListener.h"
#include "map/planet/MapController.h"
#include "platform/base/ParseNumber.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Returns the component that `named` refers to. If it is null, logs an error, and searches the scene for a
// component of this type.
template <class Mover>
Mover* NamedOrFound(const Ref<Mover>& named, const Component& director, const char* kind) {
  if (named) return named.Get();
  LogError("[{}] {} Component not found. Finding it on scene", director.Object().name, kind);
  return director.GetWorld().Find<Mover>();
}

}  // namespace

const EnumNames& NamesOf(SceneDirector::ActionOptions) {
  // The names must stay in the order of the enum's values.
  static const EnumNames names{"None",        "ActivateActor",   "DeactivateActor", "SendTrigger",
                               "SendMessage", "OpenLevelScreen", "ActionCompleted", "CameraLookAt",
                               "SetActive",   "CameraShake"};
  return names;
}

void SceneDirector::CameraConfig::Describe(ClassDescription& is) {
  is.Field("camera", &CameraConfig::camera);
  is.Field("shake", &CameraConfig::shake);
  is.Field("target", &CameraConfig::target);
  is.Field("zoom", &CameraConfig::zoom);
  is.Field("zoomInTime", &CameraConfig::zoomInTime);
  is.Field("lookingTime", &CameraConfig::lookingTime);
  is.Field("zoomOutTime", &CameraConfig::zoomOutTime);
  is.Field("shakeTime", &CameraConfig::shakeTime);
  is.Field("shakeAmount", &CameraConfig::shakeAmount);
  is.Field("vibrato", &CameraConfig::vibrato);
}

void SceneDirector::SceneAction::Describe(ClassDescription& is) {
  is.Field("timeline", &SceneAction::timeline);
  is.Field("action", &SceneAction::action);
  is.Field("actor", &SceneAction::actor);
  is.Field("data", &SceneAction::data);
  is.Field("cameraConfig", &SceneAction::cameraConfig);
  is.Field("gameObject", &SceneAction::gameObject);
}

void SceneDirector::Describe(ClassDescription& is) {
  is.Named("SceneDirector");
  is.Field("sceneActions", &SceneDirector::sceneActions);
  is.Field("loader", &SceneDirector::loader, is.FROM_OBJECT);
  is.Field("sceneKey", &SceneDirector::sceneKey);
  is.Method("AssignKey", &SceneDirector::AssignKey);
  is.Method("CallToOnActionCompleted", &SceneDirector::CallToOnActionCompleted);
  is.Method("Play", &SceneDirector::Play);
}

// Without a loader there is nothing to wait for, and WhenEnabled alone starts the scene.
void SceneDirector::WhenCreated() {
  if (loader) loader->OnAllActorsLoaded.Subscribe(this, &SceneDirector::TryExecuteActions);
}

// Steps that are still waiting are dropped. Resetting the flag lets the next activation play the
// scene again from its first step.
void SceneDirector::WhenDisabled() {
  StopRoutines();
  executing = false;
}

void SceneDirector::Play(std::string key) {
  // The key has to be set before the activation, because that can start the scene, whose
  // ActionCompleted step reports this key.
  AssignKey(std::move(key));
  Object().SetActive(true);
}

void SceneDirector::CallToOnActionCompleted() {
  CustomActionEnterMapListener::CallOnActionCompleted(sceneKey);
}

void SceneDirector::TryExecuteActions() {
  // Called on each activation and when the actors are loaded, so it returns quietly until all
  // conditions are met. The call that comes later then starts the scene.
  if (executing || !IsActiveAndEnabled() || (loader && !loader->AllActorsLoaded())) return;
  executing = true;
  // All waits begin together, so the order in the list doesn't matter. Steps with timeline 0.5 and
  // 2 run 0.5 and 2 seconds after the start, not 0.5 and 2.5.
  for (const SceneAction& step : sceneActions) Start(ExecuteInTime(step));
}

// Takes the step by value, so that the routine has its own copy while it waits and doesn't depend
// on the list.
Routine SceneDirector::ExecuteInTime(SceneAction step) {
  co_await Seconds(step.timeline);
  Execute(step);
}

void SceneDirector::Execute(const SceneAction& step) {
  switch (step.action) {
    case ActionOptions::None:
      return;
    case ActionOptions::ActivateActor:
    case ActionOptions::DeactivateActor:
    case ActionOptions::SendTrigger:
    case ActionOptions::SendMessage:
      return TellActor(step);
    case ActionOptions::CameraLookAt:
    case ActionOptions::CameraShake:
      return MoveCamera(step);
    case ActionOptions::ActionCompleted:
      return CallToOnActionCompleted();
    case ActionOptions::SetActive:
      // "true" in any case and "1" activate the object. Any other text, including an empty one,
      // deactivates it.
      return step.gameObject->SetActive(ToLower(step.data) == "true" || step.data == "1");
    case ActionOptions::OpenLevelScreen:
      // Text that isn't a number counts as level 0.
      return OpenLevelOnMap(ParseNumber<int>(step.data).value_or(0));
  }
}

void SceneDirector::TellActor(const SceneAction& step) const {
  if (!step.actor) return LogError("[SceneDirector] Selected actor is null. Scene: " + Object().name);
  if (step.action == ActionOptions::ActivateActor) return step.actor->ActivateActor();
  if (step.action == ActionOptions::DeactivateActor) return step.actor->DeactivateActor();
  if (step.action == ActionOptions::SendMessage) return step.actor->ActorSendMessage(step.data);
  // Only SendTrigger gets this far. For a proxy whose actor isn't loaded, GetAnimator returns
  // null, so the trigger is not sent and two errors are logged.
  if (!step.actor->GetAnimator())
    return LogError("[SceneDirector] Selected animator is null. Scene: " + Object().name);
  step.actor->SetTrigger(step.data);
}

void SceneDirector::MoveCamera(const SceneAction& step) const {
  const CameraConfig& how = step.cameraConfig;
  if (step.action == ActionOptions::CameraShake) {
    // If no shake component is named or found in the scene, the step does nothing beyond the error
    // that NamedOrFound has logged. The same goes for the camera below.
    if (auto* shake = NamedOrFound(how.shake, *this, "MapCameraShake"))
      shake->Shake(how.shakeTime, how.shakeAmount, how.vibrato);
  } else if (auto* camera = NamedOrFound(how.camera, *this, "CameraLookAt")) {
    // The target is not searched for like the camera, so a CameraLookAt step must name one.
    camera->LookAt(*how.target, how.zoom, how.zoomInTime, how.lookingTime, how.zoomOutTime);
  }
}

void OpenLevelOnMap(int levelNumber) {
  PathDrawer& path = *MapController::Current()->pathDrawer;
  // Level numbers start at 1 and indices at 0, so level 12 is the node with index 11. If there is
  // no such node, nothing on the map changes.
  AbstractLevelButton* node = path.GetBaseFromLevelIndex(levelNumber - 1);
  if (!node) return LogError("The map {} has no level {} to open", path.Chapter(), levelNumber);
  node->SetIsUnlocked(true);
  path.InitLineAnimation();
  node->OpenButtonLevelInfo();
}

}  // namespace qv
