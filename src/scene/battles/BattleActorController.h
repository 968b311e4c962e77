#pragma once

#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// A hero or a foe of a battle scene.
class BattleActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  void PlayHitParticle();

  Ref<ParticleSystem> hitParticle;
};

// One that flies, and can go up in smoke. The configuration "anim alt" lets it sway against its neighbour.
class ShipBattleActorController : public BattleActorController {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const std::vector<std::string>& configuration) override;

  // Without a template it stays whole and silent.
  void Explode();
  SceneObject& ExplosionDummy() const { return explosionDummy ? *explosionDummy : Object(); }

  Ref<SceneObject> dieEffectTemplate;
  std::string explosionAudioEvent = "ZaskFighterExplosionLayout";
  Ref<SceneObject> explosionDummy;  // where the explosion sits, if not at its origin

 protected:
  void InitComponent() override;

 private:
  void InitExplosion();

  Ref<SceneObject> explosionInstance;
};

}  // namespace qv
