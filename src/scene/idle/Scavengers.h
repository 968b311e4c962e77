#pragma once

#include "scene/actors/AbstractIdleActorController.h"
#include "scene/actors/StepWalk.h"

namespace qv {

class Clip;

// What all scavengers have: steps that raise dust and are heard.
class ScavengerActor : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // For its clips. The number is brought into the list.
  void PlayStepSound(int index);

  Ref<ParticleSystem> footStepFrontLeft, footStepFrontRight, footStepBackLeft, footStepBackRight;
  std::vector<std::string> footStepSoundsAudioEvents;
};

// He takes a step at every other move of the player, and one more for each move that is made while he walks.
class SkivrelHeroicController : public ScavengerActor {
 public:
  static void Describe(ClassDescription& is);

  // ---- For its clips ----
  void EmitFootStepFrontRight();
  void EmitFootStepFrontLeft();
  void EmitFootStepBackRight();
  void EmitFootStepBackLeft();

  Ref<SceneObject> displacementOrigin, displacementEnd;
  float speed = 1;
  Ref<Animator> skivrelAnimator;        // he who walks; the marks of the way stay where they are
  const Clip* walkAnimation = nullptr;  // as long as a step
  std::string kr6HelpAudioEvent;
  int priority = 0;  // among those who take part in a move

 protected:
  void InitComponent() override;

 private:
  void NewMove();

  StepWalk walk;
  bool stepFlag = true;
};

// One who lies in wait with a net, and yells now and then.
class NettingScavenger : public ScavengerActor {
 public:
  static void Describe(ClassDescription& is);

  // ---- For its clips ----
  void ShowNet();
  void HideNet();
  void PlaySandOutSound();
  void PlayIntroSkivrelVoice();
  void PlayRandomYell();
  // With the hind foot of the other side.
  void EmitFootStepFrontRight();
  void EmitFootStepFrontLeft();

  Ref<SceneObject> net;
  std::string sandOutSoundAudioEvent, introVoiceAudioEvent;
  std::vector<std::string> skivrelYellsVoicesAudioEvents;
  float timeDelayBetweenYells = 8;

 private:
  float timeLastYell = 0;
};

// He bursts out of a mound of sand as the level begins.
class SkivrelCoreController : public NettingScavenger {
 public:
  static void Describe(ClassDescription& is);

  // For its clips.
  void HideMound();

  Ref<SceneObject> mound;
};

// He guards a catch: the net is cut at on each of the player's turns, and gives way with a goal.
class SkivrelRescueHeroicController : public NettingScavenger {
 public:
  static void Describe(ClassDescription& is);

  // For its clips; the cutting ends by itself.
  void StopCutting() {}

 protected:
  void InitComponent() override;
};

// He sneaks about, and throws his net a moment after the win.
class SkivrelLaunchNetActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // ---- For its clips ----
  void OnStartLaunch();
  void StartWalkSound();
  void StopWalkSound() { stepping.Stop(); }

  Ref<SceneObject> netObject;
  float launchDelay = 1;
  std::string stepAudioEvent;
  float loopDelay = 0.5f;  // seconds between two steps

 protected:
  void Handle_OnWinGame() override { Start(LaunchSoon()); }

 private:
  Routine LaunchSoon();
  Routine SoundSteps();

  RoutineRef stepping;
};

}  // namespace qv
