#pragma once

#include <limits>
#include <string>

#include "characters/actors/AbstractBaseBehaviourActor.h"

// The steps in which one of the cast plays its part. Its puppet stands below the behaviour, so that the
// clips' cues reach the actor.

namespace qv {

class AbstractAnimationsActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> myAnimator;

 protected:
  void Trigger(std::string_view parameter) const;
  // Waits until a clip gives the cue, but no longer than so many seconds.
  Routine UntilCue(float atMost = std::numeric_limits<float>::infinity());
  void Cue() { isCued = true; }
  bool IsOnActiveBoard() const;

 private:
  bool isCued = false;
};

// The scavenger steals up to the board; the step before has sent him on his way. At the win he throws his
// net.
class SkivrelAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> netObject;
  float launchDelay = 1;  // seconds after the win
  std::string stepAudioEvent;
  float loopDelay = 0;  // seconds between two steps

  void WhenCreated() override;
  void HandleOnWin();

  // ---- For his clips ----
  void OnStartLaunch();
  void OnEndLaunch();
  void StartWalkSound();
  void StopWalkSound() { steps.Stop(); }

 protected:
  Routine LogicChain() override { return UntilCue(); }

 private:
  Routine SoundSteps();

  RoutineRef steps;
  bool onWin = false;
};

// The captain throws coins, and approves when some are collected.
class CaptainCastervinCoinsAnimationsBaseBehaviourActor1 : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  std::string launchTrigger = "ThrowCoins";
  std::string pickTrigger = "Aprobation";
  float reactionWaitTime = 2;  // seconds before he approves again

  void WhenCreated() override;
  void HandleOnDestroyed();
  void OnEndLaunch() { Cue(); }

 protected:
  Routine LogicChain() override;

 private:
  float timeSinceLastReaction = 0;  // counted from the level's loading
};

// Hulderk drinks. The turn does not wait for ever for him to finish his glass.
class HulderkDrinkAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  std::string launchTrigger = "ThrowCoins";

  void OnEndLaunch() { Cue(); }

 protected:
  Routine LogicChain() override;
};

// The cargo ship loops the loop and fires out of it.
class QuintellarCorvathAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  std::string upsideDownAudioEvent = "QuintelarCorvathUpsideDown";
  std::string shotAudioEvent = "QuintelarCorvathShot";

  void OnDoShot();

 protected:
  Routine LogicChain() override;
};

// The junk dealer winds up for a throw. He does not wait for a calm board.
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
