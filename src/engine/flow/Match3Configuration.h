#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Tuning values for a level's board: how tiles fall and bounce, the bonus phase after a win (the "free
// fall"), and the score multiplier.
class Match3Configuration : public Component {
 public:
  static void Describe(ClassDescription& is);

  float tileGravity_initialSpeed = 1;
  float tileGravity_acceleration = 15;
  float tileGravity_maxSpeed = 13;
  float tileGravity_distanceUntilOutOfMask = 0.95f;
  float initialTimeBetweenSpawnPieces = 0.5f;
  float reductionTimeForEachSpawn = 0.03f;
  float tileBounce_fallBounceStiffness = 0.2f;
  float tileBounce_fallBouncePower = 0.075f;
  int FreeFallPieceCreatedScore = 2000;
  std::vector<int> TileTypesToSpawnInFreeFall{3, 4};
  float scoreMultiplierWait = 2;
  int scoreMaxMultiplier = 10;
};

}  // namespace qv
