#pragma once

#include <unordered_map>

#include "effects/creation/TriggerTilesSpawner.h"
#include "platform/animate/Curve.h"
#include "platform/base/Hold.h"

namespace qv {

class Match3BoardPiece;

// Makes the matched tiles fly into the new power tile. Until they have arrived, the power tile stays in place
// and no tiles fall into their cells.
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
  // Returns a copy of the model's sprites without the tile's logic.
  SceneObject& CopyLook(const SceneObject& model, int order) const;
  Routine WaitForAnimationToStartMovingSpawnedTile(Ref<AbstractTile> tile);

  int fakeTilesCounter = 0;  // copies still flying
  std::unordered_map<Ref<Match3BoardPiece>, Hold> affectedPieces;
};

}  // namespace qv
