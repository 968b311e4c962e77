#pragma once

#include <optional>

#include "characters/flights/AnimHelpers.h"
#include "platform/base/Hold.h"

// The models of shooting characters that follow a list of actions. They only animate the attack. The next
// actions in the list apply its effect to the board.

namespace qv {

class ChangeStateAction;
class CollectTileAction;

// A robot that aims at the cell that its actions have stored, and fires from its two muzzles in turn.
class TrainingBrivoAnimator : public ShooterAnimator {
 public:
  static void Describe(ClassDescription& is);
  std::vector<std::string_view> AnimatorMethods() const override { return {"AttackAnim", "IdleAnim"}; }

  std::string tileKeyData = "TileToAttack";
  float delayToTargeting = 0.5f;  // seconds until the target is marked
  float delayToAttack = 0.5f;     // seconds between marking the target and the shot
  std::string idleMoveAudioEvent = "TRAININGBRIVOMOVES";
  Ref<SceneObject> alternativeSpawnTransform;

  void AttackAnim();
  void IdleAnim();

 private:
  Routine Attack(vec3 target, bool isOdd);

  int shootCount = 0;
};

// Base class for models that block swaps and reshuffles, but not cascades, from the attack until the
// character is idle again or the board is over.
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

// The cargo ship. Fires at the character whose state has just been changed by the ship's list of actions.
class QuintelarCorvathAnimator : public BoardHoldingShooterAnimator {
 public:
  static void Describe(ClassDescription& is);
  std::vector<std::string_view> AnimatorMethods() const override { return {"AttackAnim", "IdleAnim"}; }

  std::string shootTrigger = "Shoot";
  std::string upsideAudioEvent = "QuintelarCorvathUpsideDown";

  void InitController(Character* owner) override;

  void AttackAnim();
  // Doesn't report when it has finished, so set the AnimationAction's animType to AutoFinishByTime. Hides the
  // counter permanently if there is no character left to fire at.
  void IdleAnim();
  // Called by the animation clip.
  void DoShot();

 private:
  CharacterActions* FoundCharacter(const std::string& characterName) const;

  std::optional<vec3> destPos;
  Ref<ChangeStateAction> changeAction;
  Ref<CollectTileAction> collectAction;
};

// A Zask leaves the stage, dives at the cell that its actions have stored, and comes back. Its animator must
// be on a child object, which is hidden while the Zask is away. From the start of each animation until the
// Zask is idle, other characters can't change its state.
class ZaskFighterAnimator : public BoardHoldingShooterAnimator {
 public:
  static void Describe(ClassDescription& is);
  std::vector<std::string_view> AnimatorMethods() const override {
    return {"AttackAnim", "IdleAnim", "EvadeAnim", "DestroyAnim"};
  }

  static constexpr const char* destroyAudioEvent = "ZaskFighterDestroyed";
  static constexpr const char* explosionAudioEvent = "ZaskFighterExplosionLayout";

  bool dieOnLastHit = true;  // whether the last hit destroys it; otherwise it flees
  Ref<SceneObject> hitEffectTemplate;
  Ref<SceneObject> dieEffectTemplate;
  std::string enterTrigger = "Enter";
  std::string exitTrigger = "Exit";
  std::string evadeTrigger = "Evade";
  std::string hitTrigger = "Hit";
  std::string dieTrigger = "Die";
  std::string tileKeyData = "TileToAttack";
  // ---- Times, in seconds ----
  float delayToAttack = 0.5f;
  float timeToEnterAfterAttack = 1.5f;
  float timeToEnableLockState = 1.5f;

  void AttackAnim();
  // Doesn't report when it has finished, so set the AnimationAction's animType to AutoFinishByTime.
  void IdleAnim();
  void EvadeAnim();
  void DestroyAnim();
  // Called by the animation clips.
  void ForceFinish();

 private:
  Routine Attack(vec3 target);
  Routine ReleaseLater();
  void LockCharacterChangeState(bool locked);
  void SpawnExitEffect();
  void ShowPuppet(bool shown);

  RoutineRef attack;  // runs until the Zask is back
  RoutineRef release;
};

}  // namespace qv
