#pragma once

#include <string>

#include "characters/behaviours/AbstractAnimationBehaviour.h"

namespace qv {

// Base class of the worm's animations in the scenery. The worm dives before its behaviour starts digging, and
// afterwards comes up at the hole that the behaviour has chosen. While the player is out of moves, the worm
// stays where it is.
class WormStage : public AbstractAnimationBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> murKothObject;  // the object with the worm's animator
  Ref<SceneObject> sandPopOutParticlesTemplate;
  float wormHideAndShowDelay = 0.5f;  // seconds between diving and digging
  std::string wormStopLoopAudioEvent;

  void WhenCreated() override;
  void WhenDestroyed() override { StopWormLoop(); }
  void InitComponent() override;
  void DoAnimationAction() override { Start(LogicChain()); }
  void DoActionAfterBehaviour() override;

  void HideMurKoth() { FireTrigger("Hide"); }
  void HideMurKothOnWin() { FireTrigger("Win"); }
  // ---- Also called by animation clips ----
  void ShowMurKoth() { FireTrigger("Show"); }
  void SpawnSandPopParticles();
  virtual void StopWormLoop();

 protected:
  // Called when the worm starts to dive.
  virtual void WormHides() {}

 private:
  Routine LogicChain();
  Routine SetMurKothPosition();
  Routine DelayedShowMurKoth();
  void HandleOnFreeFall();
  void HandleLoseConditionReachedSolved();
  void SetTriggerAndCounterEnabled(bool on) const;
  void FireTrigger(std::string_view trigger) const;

  bool hasLost = false;
  bool hasWon = false;
  bool isHidden = false;
};

// A worm that dives on its own, without KR6. A separate audio event stops its sound loop.
class MurKothAloneAnimationBehaviour : public WormStage {
 public:
  static void Describe(ClassDescription& is);

  void StopWormLoop() override;
};

// A worm that is chased by KR6, who runs up to it and stops beside its hole.
class KR6ScaresMurKothWormAnimationBehaviour : public WormStage {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> kr6Object;
  float KR6StopDistanceFromWorm = 3;
  std::string kr6RunLoopStopAudioEvent;

  void WhenDestroyed() override;

  // ---- Called by KR6's animation clips ----
  void OnExitKR6AnimatorState() { SetKR6TransformOnRun(); }
  void OnRunToIdle() {}  // KR6 stays where the run has ended
  void StopKR6RunLoop();

 protected:
  void WormHides() override;

 private:
  void SetKR6TransformOnRun();

  // Whether KR6 enters from the left this time, and whether it did so the last time.
  bool enterLeft = false;
  bool lastEnterLeft = false;
  vec3 cachedWormPosBeforeHiding{0, 0, 0};
};

}  // namespace qv
