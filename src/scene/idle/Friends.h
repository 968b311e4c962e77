#pragma once

#include <functional>

#include "platform/animate/Curve.h"
#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

class Clip;

// KR6 rolls back and forth, changing direction every ten seconds until the level is won.
class DrennosQuenmarKR6Controller : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // Called when goBackAnim and goFrontAnim start.
  void StartGoBack() { Start(Roll(goBackAnim, -1)); }
  void StartGoFront() { Start(Roll(goFrontAnim, 1)); }

  Curve speed{1};         // multiplier for maxSpeed over the course of one run
  float maxSpeed = 0.1f;  // units per 1/60 second
  const Clip* goBackAnim = nullptr;
  const Clip* goFrontAnim = nullptr;
  vec3 direction{1, 0, 0};  // towards the front

 protected:
  void InitComponent() override;
  void Handle_OnWinGame() override;

 private:
  Routine GoBackAndFront();
  Routine Roll(const Clip* clip, float sense);

  RoutineRef backAndFront;
};

// KR6 while birds are pecking at it.
class KR6SparkyActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // Called by KR6's animations.
  void PlaySparkParticle();

  Ref<ParticleSystem> sparkParticle;
};

// Ysmerai looks up whenever a goal is completed.
class LumbraxYsmeraiController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  std::string onAlertTrigger = "Alert";

 protected:
  void InitComponent() override;
};

// A guest at the inn who reacts to the coins on the board.
class VellumorBarCharacterController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  bool reactToOnCreate = false, reactToOnDestroy = false, reactToOnConnected = false,
       reactToOnCollected = false;
  std::string triggerOnCreate, triggerOnDestroy, triggerOnConnected, triggerOnCollected;
  float reactionWaitTime = 2;  // minimum number of seconds between two reactions of any kind

 protected:
  void InitComponent() override;

 private:
  template <class... Args>
  void ReactTo(Event<Args...>& event, const std::string& trigger);

  float timeSinceLastReaction = 0;
};

}  // namespace qv
