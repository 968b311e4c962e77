#pragma once

#include <functional>

#include "platform/animate/Curve.h"
#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

class Clip;

// KR6 rolls away and back again, turning every ten seconds until the win.
class DrennosQuenmarKR6Controller : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // For the start of its two clips.
  void StartGoBack() { Start(Roll(goBackAnim, -1)); }
  void StartGoFront() { Start(Roll(goFrontAnim, 1)); }

  Curve speed{1};         // over one run
  float maxSpeed = 0.1f;  // units in a sixtieth of a second
  const Clip* goBackAnim = nullptr;
  const Clip* goFrontAnim = nullptr;
  vec3 direction{1, 0, 0};  // to the front

 protected:
  void InitComponent() override;
  void Handle_OnWinGame() override;

 private:
  Routine GoBackAndFront();
  Routine Roll(const Clip* clip, float sense);

  RoutineRef backAndFront;
};

// KR6 where birds peck at it.
class KR6SparkyActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  // For its clips.
  void PlaySparkParticle();

  Ref<ParticleSystem> sparkParticle;
};

// Ysmerai looks up at each goal that is met.
class LumbraxYsmeraiController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  std::string onAlertTrigger = "Alert";

 protected:
  void InitComponent() override;
};

// Somebody at the inn who has an eye on the coins of the board.
class VellumorBarCharacterController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  bool reactToOnCreate = false, reactToOnDestroy = false, reactToOnConnected = false,
       reactToOnCollected = false;
  std::string triggerOnCreate, triggerOnDestroy, triggerOnConnected, triggerOnCollected;
  float reactionWaitTime = 2;  // seconds between two reactions of whatever kind

 protected:
  void InitComponent() override;

 private:
  template <class... Args>
  void ReactTo(Event<Args...>& event, const std::string& trigger);

  float timeSinceLastReaction = 0;
};

}  // namespace qv
