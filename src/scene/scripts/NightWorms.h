#pragma once

#include <string>

#include "platform/object/Component.h"
#include "scene/actors/WormPause.h"

namespace qv {

class ActorLoader;

// KR6 camps between two worm holes. A line tile makes a worm appear and scare KR6, and a bomb makes a worm
// attack. This happens at most once every ten seconds, and only if no worm or robot animation is playing.
class KR6AndWormAtNightController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Called by the layout's EventBoardListener ----
  void HandleOnDirectionalDestroyed(SceneObject* tile);
  void HandleOnBombDestroyed(SceneObject* tile);
  void HandleOnWin() {}  // does nothing, because the actors celebrate on their own

  void ShowAction() { actionFlag ? ShowWorm2() : ShowWorm1(); }
  void ShowWorm1() { Scare(worm1Loader, actorScareRightTrigger); }
  void ShowWorm2() { Scare(worm2Loader, actorScareLeftTrigger); }
  void AttackWorm2();

  // ---- Called by the actors' animations ----
  void OnWormAnimationStarted() { ++pause.wormOccupied; }
  void OnWormAnimationEnded() { --pause.wormOccupied; }
  void OnBrivoAnimationStarted() { ++pause.brivoOccupied; }
  void OnBrivoAnimationEnded() { --pause.brivoOccupied; }

  Ref<ActorLoader> worm1Loader, worm2Loader, actorLoader;
  std::string actorUpTrigger = "Up", actorAttackTrigger = "Attack";
  std::string actorScareLeftTrigger = "ScareLeft", actorScareRightTrigger = "ScareRight";
  bool actionFlag = false;  // whether ShowAction uses the second worm

 private:
  void Scare(Ref<ActorLoader> worm, const std::string& trigger);

  WormPause pause;
};

// Emits the sand that a worm throws up.
class MurKothController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Called by the worm's animations.
  void LaunchParticleSand();

  Ref<SceneObject> particle;    // particle template
  vec3 localPosition{0, 0, 0};  // offset from the worm
};

}  // namespace qv
