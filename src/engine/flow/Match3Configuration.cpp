/*
 * Registers the board's tuning values by name and contains no logic of its own. The default of
 * each value is its initialiser in the class.
 */
#include "engine/flow/Match3Configuration.h"

#include "platform/describe/Describe.h"

namespace qv {

void Match3Configuration::Describe(ClassDescription& is) {
  is.Named("Match3Configuration");
  // The registered names are strings separate from the members, so renaming a member leaves its
  // name here unchanged. A new tuning value needs its own line here to be registered.
  is.Field("tileGravity_initialSpeed", &Match3Configuration::tileGravity_initialSpeed);
  is.Field("tileGravity_acceleration", &Match3Configuration::tileGravity_acceleration);
  is.Field("tileGravity_maxSpeed", &Match3Configuration::tileGravity_maxSpeed);
  is.Field("tileGravity_distanceUntilOutOfMask", &Match3Configuration::tileGravity_distanceUntilOutOfMask);
  is.Field("initialTimeBetweenSpawnPieces", &Match3Configuration::initialTimeBetweenSpawnPieces);
  is.Field("reductionTimeForEachSpawn", &Match3Configuration::reductionTimeForEachSpawn);
  is.Field("tileBounce_fallBounceStiffness", &Match3Configuration::tileBounce_fallBounceStiffness);
  is.Field("tileBounce_fallBouncePower", &Match3Configuration::tileBounce_fallBouncePower);
  is.Field("FreeFallPieceCreatedScore", &Match3Configuration::FreeFallPieceCreatedScore);
  is.Field("TileTypesToSpawnInFreeFall", &Match3Configuration::TileTypesToSpawnInFreeFall);
  is.Field("scoreMultiplierWait", &Match3Configuration::scoreMultiplierWait);
  is.Field("scoreMaxMultiplier", &Match3Configuration::scoreMaxMultiplier);
}

}  // namespace qv
