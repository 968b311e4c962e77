#pragma once

#include "screens/rewards/shows/MapReward.h"

namespace qv {

// Power-ups hop one after the other from the level's node to the guide, who brings them along to every level.
class PowerUpReward : public MapReward {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> particle;         // gets the power-up's picture
  Ref<SceneObject> particleCollect;  // where each lands
  float timeToReach = 0.7f;
  float timeBetween = 0.15f;

 private:
  void Grant(const Reward& reward) override;
  Routine Show(Reward reward) override;
};

}  // namespace qv
