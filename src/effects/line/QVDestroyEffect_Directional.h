#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

class DirectionalDestroyTile;
class Match3BoardPiece;

// A shot along a row or a column: two volumes grow out of the line tile in opposite directions. What they
// reach breaks at once and goes a moment later; nothing falls into the line before the shot is over.
class QVDestroyEffect_Directional : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  QVDestroyEffect_Directional() : QVDestroyEffect("Directional") {}

  Ref<SceneObject> graphicEffectPrefab;
  float effectDuration = 0.8f;        // seconds for which the volumes grow
  float tileDestructionDelay = 0.2f;  // seconds from a tile's breaking to its end
  float collidersMovementSpeed = 1;   // how much longer a volume gets in a second, in its own lengths
  // They point along the row; for a column the whole effect is turned.
  Ref<TilesTriggerListener> triggerListenerA;
  Ref<TilesTriggerListener> triggerListenerB;

  // 0 along a row, 1 along a column; known from the launch on.
  int dir = 0;

  void WhenCreated() override;
  void EachPhysicsStep() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  void BreakOff() override;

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
