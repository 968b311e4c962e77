#pragma once

#include <optional>

#include "characters/flights/AnimHelpers.h"
#include "platform/base/Hold.h"

// The models of listed characters that shoot. They only show an attack; what it does is said by the actions
// after it.

namespace qv {

class ChangeStateAction;
class CollectTileAction;

// A robot that takes aim at the noted cell and fires, from its two muzzles in turn.
class TrainingBrivoAnimator : public ShooterAnimator {
 public:
  static void Describe(ClassDescription& is);
  std::vector<std::string_view> AnimatorMethods() const override { return {"AttackAnim", "IdleAnim"}; }

  std::string tileKeyData = "TileToAttack";
  float delayToTargeting = 0.5f;  // seconds before the mark
  float delayToAttack = 0.5f;     // and from the mark to the shot
  std::string idleMoveAudioEvent = "TRAININGBRIVOMOVES";
  Ref<SceneObject> alternativeSpawnTransform;

  void AttackAnim();
  void IdleAnim();

 private:
  Routine Attack(vec3 target, bool isOdd);

  int shootCount = 0;
};

// One that keeps swaps and reshuffles back from its attack until it is idle again, or the board is over. A
// cascade runs on meanwhile.
class BoardHoldingShooterAnimator : public ShooterAnimator {
 public:
  void InitController(Character* owner) override;

 protected:
  void HoldBoard();
  void ReleaseBoard();

 private:
  Hold noSwaps;
  Hold noReshuffle;
};

// The cargo ship fires at the character whose state its list has just changed.
class QuintelarCorvathAnimator : public BoardHoldingShooterAnimator {
 public:
  static void Describe(ClassDescription& is);
  std::vector<std::string_view> AnimatorMethods() const override { return {"AttackAnim", "IdleAnim"}; }

  std::string shootTrigger = "Shoot";
  std::string upsideAudioEvent = "QuintelarCorvathUpsideDown";

  void InitController(Character* owner) override;

  void AttackAnim();
  // Reports no finish. With nobody left to fire at, its counter goes.
  void IdleAnim();
  // For its clip.
  void DoShot();

 private:
  CharacterActions* FoundCharacter(const std::string& characterName) const;

  std::optional<vec3> destPos;
  Ref<ChangeStateAction> changeAction;
  Ref<CollectTileAction> collectAction;
};

// A Zask leaves the stage, dives at the noted cell and comes back. Its puppet must be a child: that is hidden
// meanwhile. From each of its moves until it is idle, nobody can switch its list.
class ZaskFighterAnimator : public BoardHoldingShooterAnimator {
 public:
  static void Describe(ClassDescription& is);
  std::vector<std::string_view> AnimatorMethods() const override {
    return {"AttackAnim", "IdleAnim", "EvadeAnim", "DestroyAnim"};
  }

  static constexpr const char* destroyAudioEvent = "ZaskFighterDestroyed";
  static constexpr const char* explosionAudioEvent = "ZaskFighterExplosionLayout";

  bool dieOnLastHit = true;  // otherwise it is only hit, and flees
  Ref<SceneObject> hitEffectTemplate;
  Ref<SceneObject> dieEffectTemplate;
  std::string enterTrigger = "Enter";
  std::string exitTrigger = "Exit";
  std::string evadeTrigger = "Evade";
  std::string hitTrigger = "Hit";
  std::string dieTrigger = "Die";
  std::string tileKeyData = "TileToAttack";
  // ---- Seconds ----
  float delayToAttack = 0.5f;
  float timeToEnterAfterAttack = 1.5f;
  float timeToEnableLockState = 1.5f;

  void AttackAnim();
  // Reports no finish.
  void IdleAnim();
  void EvadeAnim();
  void DestroyAnim();
  // For its clips.
  void ForceFinish();

 private:
  Routine Attack(vec3 target);
  Routine ReleaseLater();
  void LockCharacterChangeState(bool locked);
  void SpawnExitEffect();
  void ShowPuppet(bool shown);

  RoutineRef attack;  // until it is back
  RoutineRef release;
};

}  // namespace qv
