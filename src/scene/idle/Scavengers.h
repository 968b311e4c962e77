#pragma once

#include "scene/actors/AbstractIdleActorController.h"
#include "scene/actors/StepWalk.h"

namespace qv {

class Clip;

// Base class for all scavengers. Adds dust and sounds to their steps.
class ScavengerActor : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // Called by the animations. The index is clamped to the range of footStepSoundsAudioEvents.
  void PlayStepSound(int index);

  Ref<ParticleSystem> footStepFrontLeft, footStepFrontRight, footStepBackLeft, footStepBackRight;
  std::vector<std::string> footStepSoundsAudioEvents;
};

// A scavenger that takes a step on every second move of the player, and another one for each move that is
// made while it is walking.
class SkivrelHeroicController : public ScavengerActor {
 public:
  static void Describe(ClassDescription& is);

  // ---- Called by the scavenger's animations ----
  void EmitFootStepFrontRight();
  void EmitFootStepFrontLeft();
  void EmitFootStepBackRight();
  void EmitFootStepBackLeft();

  Ref<SceneObject> displacementOrigin, displacementEnd;
  float speed = 1;
  // The animator of the walking scavenger. It is on a different object than this component, so that
  // displacementOrigin and displacementEnd stay in place.
  Ref<Animator> skivrelAnimator;
  const Clip* walkAnimation = nullptr;  // its length is the duration of one step
  std::string kr6HelpAudioEvent;
  int priority = 0;  // lower values act first during a move

 protected:
  void InitComponent() override;

 private:
  void NewMove();

  StepWalk walk;
  bool stepFlag = true;
};

// Base class for scavengers with a net, which sometimes yell.
class NettingScavenger : public ScavengerActor {
 public:
  static void Describe(ClassDescription& is);

  // ---- Called by the scavenger's animations ----
  void ShowNet();
  void HideNet();
  void PlaySandOutSound();
  void PlayIntroSkivrelVoice();
  void PlayRandomYell();
  // Emit dust at the front foot and at the diagonally opposite hind foot.
  void EmitFootStepFrontRight();
  void EmitFootStepFrontLeft();

  Ref<SceneObject> net;
  std::string sandOutSoundAudioEvent, introVoiceAudioEvent;
  std::vector<std::string> skivrelYellsVoicesAudioEvents;
  float timeDelayBetweenYells = 8;

 private:
  float timeLastYell = 0;
};

// A scavenger that bursts out of a mound of sand at the start of the level.
class SkivrelCoreController : public NettingScavenger {
 public:
  static void Describe(ClassDescription& is);

  // Called by the scavenger's animations.
  void HideMound();

  Ref<SceneObject> mound;
};

// A scavenger that guards a prisoner in a net. The net is being cut on each of the player's turns, and breaks
// when a goal is completed.
class SkivrelRescueHeroicController : public NettingScavenger {
 public:
  static void Describe(ClassDescription& is);

  // Called by the animations. Does nothing, because the cutting animation ends by itself.
  void StopCutting() {}

 protected:
  void InitComponent() override;
};

// A scavenger that sneaks around, and throws its net shortly after the win.
class SkivrelLaunchNetActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // ---- Called by the scavenger's animations ----
  void OnStartLaunch();
  void StartWalkSound();
  void StopWalkSound() { stepping.Stop(); }

  Ref<SceneObject> netObject;
  float launchDelay = 1;
  std::string stepAudioEvent;
  float loopDelay = 0.5f;  // seconds between two step sounds

 protected:
  void Handle_OnWinGame() override { Start(LaunchSoon()); }

 private:
  Routine LaunchSoon();
  Routine PlayFootsteps();

  RoutineRef stepping;
};

}  // namespace qv
