#pragma once

#include "screens/rewards/shows/MapReward.h"

namespace qv {

class ParticleSystem;

// Lets gems burst out of the level's node on the map and follow an invisible leader to their counter.
class HardCoinsReward : public MapReward {
 public:
  static void Describe(ClassDescription& is);

  // Raised when the first gem arrives.
  inline static Event<> OnCreditRewardReached;

  Ref<SceneObject> particle1;  // templates for small, medium and large amounts
  Ref<SceneObject> particle2;
  Ref<SceneObject> particle3;
  Ref<SceneObject> particleCollect;  // played at the counter for each gem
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
