#pragma once

#include <string>

#include "platform/object/Component.h"
#include "scene/actors/WormPause.h"

namespace qv {

class ActorLoader;

// KR6 camps between two worm holes. A line tile brings a worm up to frighten it, a bomb makes one charge: at
// most once in ten seconds, and only while everybody is at rest.
class KR6AndWormAtNightController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- For the layout's EventBoardListener ----
  void HandleOnDirectionalDestroyed(SceneObject* tile);
  void HandleOnBombDestroyed(SceneObject* tile);
  void HandleOnWin() {}  // the actors cheer by themselves

  void ShowAction() { actionFlag ? ShowWorm2() : ShowWorm1(); }
  void ShowWorm1() { Scare(worm1Loader, actorScareRightTrigger); }
  void ShowWorm2() { Scare(worm2Loader, actorScareLeftTrigger); }
  void AttackWorm2();

  // ---- For the actors' clips ----
  void OnWormAnimationStarted() { ++pause.wormOccupied; }
  void OnWormAnimationEnded() { --pause.wormOccupied; }
  void OnBrivoAnimationStarted() { ++pause.brivoOccupied; }
  void OnBrivoAnimationEnded() { --pause.brivoOccupied; }

  Ref<ActorLoader> worm1Loader, worm2Loader, actorLoader;
  std::string actorUpTrigger = "Up", actorAttackTrigger = "Attack";
  std::string actorScareLeftTrigger = "ScareLeft", actorScareRightTrigger = "ScareRight";
  bool actionFlag = false;  // it is the second worm that does the frightening

 private:
  void Scare(Ref<ActorLoader> worm, const std::string& trigger);

  WormPause pause;
};

// The sand that a worm throws up.
class MurKothController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // For its clips.
  void LaunchParticleSand();

  Ref<SceneObject> particle;    // a template
  vec3 localPosition{0, 0, 0};  // from the worm
};

}  // namespace qv
