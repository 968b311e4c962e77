#pragma once

#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// A hero or foe in a battle scene.
class BattleActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  void PlayHitParticle();

  Ref<ParticleSystem> hitParticle;
};

// A flying hero or foe that can explode. With the configuration "anim alt", it sways out of sync with its
// neighbour.
class ShipBattleActorController : public BattleActorController {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const std::vector<std::string>& configuration) override;

  // Does nothing if dieEffectTemplate isn't set.
  void Explode();
  SceneObject& ExplosionDummy() const { return explosionDummy ? *explosionDummy : Object(); }

  Ref<SceneObject> dieEffectTemplate;
  std::string explosionAudioEvent = "ZaskFighterExplosionLayout";
  Ref<SceneObject> explosionDummy;  // parent of the explosion; this object by default

 protected:
  void InitComponent() override;

 private:
  void InitExplosion();

  Ref<SceneObject> explosionInstance;
};

}  // namespace qv
