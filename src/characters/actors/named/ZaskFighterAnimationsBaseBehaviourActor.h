#pragma once

#include "characters/actors/named/AnimationActors.h"

namespace qv {

// A Zask flies off the stage, and returns the next time this actor runs. A turn therefore lists the actor
// twice: before and after the attack. The Zask flinches when a thrown object hits it, and dodges when the
// object misses.
class ZaskFighterAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  enum class AnimationState { Enter, Exit };

  Ref<SceneObject> hitPosition;
  Ref<SceneObject> hitParticle;
  Ref<SceneObject> smokeParticle;
  bool dieOnHit = false;
  std::string evadeAudioEvent = "ZaskFighterFlyBy";
  std::string flyAudioEvent = "ZaskFighterFlyLoop";  // loops while the character's board is being played
  std::string hitAudioEvent;
  std::string shotAudioEvent = "ZaskFighterShot";
  std::string destroyAudioEvent = "ZaskFighterDestroyed";
  std::string explosionLayoutAudioEvent = "ZaskFighterExplosionLayout";

  AnimationState currentState = AnimationState::Enter;  // the last animation that was started

  void WhenCreated() override;
  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void WhenDestroyed() override { Buzz(false); }

  void HandleOnGraphicEndedMoving(SceneObject& graphic, SceneObject& target, bool isDirectHit);
  // Called when the Zask's board has been won. Makes the Zask flee.
  void HandleOnWin();

  // ---- Called by ZaskFighterEventListener ----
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

// Forwards the events of the Zask's animation clips. Attached to the object with the animator.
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
