#pragma once

#include "characters/actors/named/AnimationActors.h"

namespace qv {

// A Zask flies off the stage, and the next time back onto it: a turn names this step before and after the
// attack. It flinches when something thrown at it hits, and dodges when that misses.
class ZaskFighterAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  enum class AnimationState { Enter, Exit };

  Ref<SceneObject> hitPosition;
  Ref<SceneObject> hitParticle;
  Ref<SceneObject> smokeParticle;
  bool dieOnHit = false;
  std::string evadeAudioEvent = "ZaskFighterFlyBy";
  std::string flyAudioEvent = "ZaskFighterFlyLoop";  // while its board is played
  std::string hitAudioEvent;
  std::string shotAudioEvent = "ZaskFighterShot";
  std::string destroyAudioEvent = "ZaskFighterDestroyed";
  std::string explosionLayoutAudioEvent = "ZaskFighterExplosionLayout";

  AnimationState currentState = AnimationState::Enter;  // the flight that it began last

  void WhenCreated() override;
  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void WhenDestroyed() override { Buzz(false); }

  void HandleOnGraphicEndedMoving(SceneObject& graphic, SceneObject& target, bool isDirectHit);
  // Its board is won: it flees.
  void HandleOnWin();

  // ---- For its listener ----
  void OnExitEnded();
  void OnEnterEnded();
  void OnHit() const { ShowParticles(hitParticle, {1, -1.2f, 0}); }
  void OnDie() const { ShowParticles(smokeParticle, {0, 0, 0}); }

 protected:
  Routine LogicChain() override;

 private:
  void LaunchExitAnim() const;
  void LaunchHitAnim() const;
  void LaunchEvadeAnim() const;
  void ShowParticles(const Ref<SceneObject>& effect, vec3 place) const;
  void Buzz(bool on);

  bool isBuzzing = false;
};

// Stands on the Zask's puppet, and hands its clips' calls on.
class ZaskFighterEventListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<ZaskFighterAnimationsBaseBehaviourActor> animationBaseActor;

  void OnExitEnded() { animationBaseActor->OnExitEnded(); }
  void OnEnterEnded() { animationBaseActor->OnEnterEnded(); }
  void OnHit() { animationBaseActor->OnHit(); }
  void OnDie() { animationBaseActor->OnDie(); }
};

}  // namespace qv
