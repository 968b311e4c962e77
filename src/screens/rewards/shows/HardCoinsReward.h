#pragma once

#include "screens/rewards/shows/MapReward.h"

namespace qv {

class ParticleSystem;

// Gems spring from the level's node and swarm after an unseen leader into their counter.
class HardCoinsReward : public MapReward {
 public:
  static void Describe(ClassDescription& is);

  // The first gem is in.
  inline static Event<> OnCreditRewardReached;

  Ref<SceneObject> particle1;  // the swarms of a small, a medium and a large amount
  Ref<SceneObject> particle2;
  Ref<SceneObject> particle3;
  Ref<SceneObject> particleCollect;  // at the counter, for each gem
  float delayTime = 0;
  float timeToReach = 0.7f;

 private:
  void Grant(const Reward& reward) override;
  Routine Show(Reward reward) override;
  const SceneObject& SwarmFor(const Reward& reward) const;
  Routine MoveParticles(Ref<ParticleSystem> swarm, vec3 middle, vec3 destination);
  void Arrive(vec3 destination);

  bool launched = false;
};

}  // namespace qv
