#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

class DirectionalDestroyTile;
class Match3BoardPiece;

// Clears a row or a column. Two trigger volumes grow from the line tile in opposite directions. The tiles
// that they reach break immediately and are destroyed a moment later. No tiles fall into the line until the
// effect is over.
class QVDestroyEffect_Directional : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  QVDestroyEffect_Directional() : QVDestroyEffect("Directional") {}

  Ref<SceneObject> graphicEffectPrefab;
  float effectDuration = 0.8f;        // seconds for which the volumes grow
  float tileDestructionDelay = 0.2f;  // seconds between reaching a tile and destroying it
  float collidersMovementSpeed = 1;   // increase of the volumes' x scale per second
  // The volumes point along a row. For a column, the whole effect is rotated.
  Ref<TilesTriggerListener> triggerListenerA;
  Ref<TilesTriggerListener> triggerListenerB;

  // 0 for a row, 1 for a column. Set at launch.
  int dir = 0;

  void WhenCreated() override;
  void EachPhysicsStep() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  void Abort() override;

 private:
  void CloseLine(const DirectionalDestroyTile& tile);
  void OnTileEnteredDirectionalTrigger(AbstractTile& tile);
  Routine FinishOwnerAfterDelay();
  Routine DestroyAfterDelay(Ref<AbstractTile> tile);
  Routine WaitForEnd();

  std::vector<Ref<AbstractTile>> tilesToDestroy;
  bool isGrowing = false;
};

}  // namespace qv
