#pragma once

#include <unordered_map>

#include "effects/creation/TriggerTilesSpawner.h"
#include "platform/animate/Curve.h"
#include "platform/base/Hold.h"

namespace qv {

class Match3BoardPiece;

// Lets the matched tiles fly together into the new power tile. Until they have arrived it stands still, and
// nothing falls into their cells.
class QVTriggerTilesSpawner : public TriggerTilesSpawner {
 public:
  static void Describe(ClassDescription& is);

  float tileAnimDuration = 0.3f;  // seconds
  float tileAnimScaleMultiplier = 1;
  Easing tileAnimEaseCurve = LINEAR;

 protected:
  void PrepareTilesForTriggerCreation(const MatchesFinder::Group& tiles) override;
  void SpawnFakeTilesAndAnimate(const SpawnAction& action) override;
  AbstractTile* SpawnTile(const SpawnAction& action) override;
  void HandleNothingPending() override;

 private:
  // What is seen of a tile, without the tile.
  SceneObject& CopyLook(const SceneObject& model, int order) const;
  Routine WaitForAnimationToStartMovingSpawnedTile(Ref<AbstractTile> tile);

  int fakeTilesCounter = 0;  // copies that are still flying
  std::unordered_map<Ref<Match3BoardPiece>, Hold> affectedPieces;
};

}  // namespace qv
