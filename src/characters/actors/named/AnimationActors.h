#pragma once

#include <limits>
#include <string>

#include "characters/actors/AbstractBaseBehaviourActor.h"

namespace qv {

// Base class of the behaviour actors that animate one particular character. The animated model must be a
// descendant of the behaviour's object, so that the actor receives the events of the animation clips.
class AbstractAnimationsActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> myAnimator;

 protected:
  void Trigger(std::string_view parameter) const;
  // Waits until a clip event calls Cue, or until this many seconds have passed.
  Routine UntilCue(float atMost = std::numeric_limits<float>::infinity());
  void Cue() { isCued = true; }
  bool IsOnActiveBoard() const;

 private:
  bool isCued = false;
};

// During a turn, waits until the scavenger has sneaked up to the board. The previous actor of the turn must
// have started this animation. When the player wins the level, makes the scavenger throw a net.
class SkivrelAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> netObject;
  float launchDelay = 1;  // seconds after the win
  std::string stepAudioEvent;
  float loopDelay = 0;  // seconds between two footsteps

  void WhenCreated() override;
  void HandleOnWin();

  // ---- Called by animation clips ----
  void OnStartLaunch();
  void OnEndLaunch();
  void StartWalkSound();
  void StopWalkSound() { steps.Stop(); }

 protected:
  Routine LogicChain() override { return UntilCue(); }

 private:
  Routine PlayFootsteps();

  RoutineRef steps;
  bool onWin = false;
};

// The captain throws coins, and reacts with approval when coins are collected.
class CaptainCastervinCoinsAnimationsBaseBehaviourActor1 : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  std::string launchTrigger = "ThrowCoins";
  std::string pickTrigger = "Aprobation";
  float reactionWaitTime = 2;  // seconds before the captain can react again

  void WhenCreated() override;
  void HandleOnDestroyed();
  void OnEndLaunch() { Cue(); }

 protected:
  Routine LogicChain() override;

 private:
  float timeSinceLastReaction = 0;  // when the captain last reacted, in seconds since the level was loaded
};

// Hulderk drinks. The turn waits until the glass is empty, up to a time limit.
class HulderkDrinkAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  std::string launchTrigger = "ThrowCoins";

  void OnEndLaunch() { Cue(); }

 protected:
  Routine LogicChain() override;
};

// The cargo ship flies a loop and fires during it.
class QuintellarCorvathAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  std::string upsideDownAudioEvent = "QuintelarCorvathUpsideDown";
  std::string shotAudioEvent = "QuintelarCorvathShot";

  void OnDoShot();

 protected:
  Routine LogicChain() override;
};

// The junk dealer winds up for a throw. This actor ignores waitForStableBoardToStart.
class BrozzelAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  float animationTimeToNextBehavior = 0;  // seconds

  void DoAction() override;
  void LaunchThrowTilesAnimation() { Start(LogicChain()); }
  void OnThrowingTile() {}

 protected:
  Routine LogicChain() override;
};

}  // namespace qv
