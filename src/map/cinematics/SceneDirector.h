#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class CameraLookAt;
class CinematicActorAbstract;
class CinematicActorsLoader;
class EnumNames;
class MapCameraShake;

// Plays a short cinematic scene on a map: a list of steps, each with its own start time. The scene starts
// when its object is active and its actors have been loaded, and restarts whenever the object is activated
// again.
class SceneDirector : public Component {
 public:
  // clang-format off
  enum class ActionOptions {
    None, ActivateActor, DeactivateActor, SendTrigger, SendMessage, OpenLevelScreen, ActionCompleted,
    CameraLookAt, SetActive, CameraShake
  };
  // clang-format on

  struct CameraConfig {
    static void Describe(ClassDescription& is);

    Ref<qv::CameraLookAt> camera;
    Ref<MapCameraShake> shake;
    Ref<SceneObject> target;
    float zoom = 10;  // field of view
    float zoomInTime = 1;
    float lookingTime = 2;  // counted from the start of the zoom
    float zoomOutTime = 1;
    float shakeTime = 0;
    float shakeAmount = 0.7f;
    int vibrato = 10;
  };

  struct SceneAction {
    static void Describe(ClassDescription& is);

    float timeline = 0;  // when the action starts, in seconds from the start of the scene
    ActionOptions action = ActionOptions::None;
    Ref<CinematicActorAbstract> actor;
    std::string data;  // a trigger, a message, a level number or "true", depending on the action
    CameraConfig cameraConfig;
    Ref<SceneObject> gameObject;
  };

  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenEnabled() override { TryExecuteActions(); }
  void WhenDisabled() override;

  // Sets the key with which the scene reports its end to the map's programmed events.
  void AssignKey(std::string key) { sceneKey = std::move(key); }
  void CallToOnActionCompleted();

  // Sets the key and activates the object, which starts the scene.
  void Play(std::string key);

  std::vector<SceneAction> sceneActions;
  Ref<CinematicActorsLoader> loader;
  std::string sceneKey;

 private:
  void TryExecuteActions();
  Routine ExecuteInTime(SceneAction step);
  void Execute(const SceneAction& step);
  void TellActor(const SceneAction& step) const;
  void MoveCamera(const SceneAction& step) const;

  bool executing = false;
};

const EnumNames& NamesOf(SceneDirector::ActionOptions);

// Unlocks the node with this number, extends the path to it, and opens its popup.
void OpenLevelOnMap(int levelNumber);

}  // namespace qv
