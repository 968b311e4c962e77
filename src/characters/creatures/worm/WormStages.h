#pragma once

#include <string>

#include "characters/behaviours/AbstractAnimationBehaviour.h"

namespace qv {

// The worm as it is seen in the scenery. It dives before its behaviour digs, and afterwards comes up at the
// hole that the behaviour names. While the player is out of moves it stays where it is.
class WormStage : public AbstractAnimationBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> murKothObject;  // has the worm's animator
  Ref<SceneObject> sandPopOutParticlesTemplate;
  float wormHideAndShowDelay = 0.5f;  // seconds from its dive to its digging
  std::string wormStopLoopAudioEvent;

  void WhenCreated() override;
  void WhenDestroyed() override { StopWormLoop(); }
  void InitComponent() override;
  void DoAnimationAction() override { Start(LogicChain()); }
  void DoActionAfterBehaviour() override;

  void HideMurKoth() { Cue("Hide"); }
  void HideMurKothOnWin() { Cue("Win"); }
  // ---- Also for its clips ----
  void ShowMurKoth() { Cue("Show"); }
  void SpawnSandPopParticles();
  virtual void StopWormLoop();

 protected:
  // It has begun to dive.
  virtual void WormHides() {}

 private:
  Routine LogicChain();
  Routine SetMurKothPosition();
  Routine DelayedShowMurKoth();
  void HandleOnFreeFall();
  void HandleLoseConditionReachedSolved();
  void LetCount(bool on) const;
  void Cue(std::string_view trigger) const;

  bool hasLost = false;
  bool hasWon = false;
  bool isHidden = false;
};

// The worm dives of its own accord. Its loop has an event that ends it.
class MurKothAloneAnimationBehaviour : public WormStage {
 public:
  static void Describe(ClassDescription& is);

  void StopWormLoop() override;
};

// KR6 takes a run at it, and ends up beside its hole.
class KR6ScaresMurKothWormAnimationBehaviour : public WormStage {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> kr6Object;
  float KR6StopDistanceFromWorm = 3;
  std::string kr6RunLoopStopAudioEvent;

  void WhenDestroyed() override;

  // ---- For his clips ----
  void OnExitKR6AnimatorState() { SetKR6TransformOnRun(); }
  void OnRunToIdle() {}  // he stands where his run has left him
  void StopKR6RunLoop();

 protected:
  void WormHides() override;

 private:
  void SetKR6TransformOnRun();

  // From which side he comes this time, and came the last.
  bool enterLeft = false;
  bool lastEnterLeft = false;
  vec3 cachedWormPosBeforeHiding{0, 0, 0};
};

}  // namespace qv
