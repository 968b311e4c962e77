#pragma once

#include <vector>

#include "effects/base/EffectTools.h"
#include "effects/base/QVDestroyEffect.h"

namespace qv {

class CagePanel;
class IHitThroughTile;
class Match3BoardPiece;

// Base class of both saws. Whenever the saw object is activated, its animation moves the trigger volume along
// a line, and each tile that the volume touches is destroyed immediately. No tiles fall into the line until
// the effect is over.
class SawEffect : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> sawObject;
  Ref<TilesTriggerListener> triggerListener;
  float animDuration = 3;  // seconds per sweep

  void WhenCreated() override;
  void EachLateFrame() override;

 protected:
  enum Line { ROW, COLUMN };

  SawEffect() : QVDestroyEffect("Saw") {}

  virtual void OnTileEnteredDirectionalSaw(AbstractTile& tile) = 0;

  // Returns the position that the player aimed at. For a cage, that is the position of its auxiliary tile,
  // which is on the touched cell.
  static vec3 AimOf(const AbstractTile& tile);
  static std::vector<Ref<Match3BoardPiece>> PiecesOn(Line line, vec3 through);
  void CloseLine(Line line, vec3 through);
  // Moves the effect to this position, applies the booster's angle and activates the saw.
  void BeginAt(vec3 place, float angle);

 private:
  VisibleCells visibleCells;
};

// Cuts the owner's row, starting from the left. Line tiles that would clear the same row don't go off.
class DirectionalSawDestroy : public SawEffect {
 public:
  static void Describe(ClassDescription& is);

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  void OnTileEnteredDirectionalSaw(AbstractTile& tile) override;
  Routine StopEffect(float stopTime);

  int row = -1;
  int column = -1;
};

// Cuts the target's row, then its column. Also hits floors without a tile, and each cage on the way once per
// sweep.
class CrossDirectionalSawDestroy : public SawEffect {
 public:
  static void Describe(ClassDescription& is);

  bool IsSecondSaw() const { return sawsLaunchedCounter == 1; }

  void WhenCreated() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 private:
  void OnTileEnteredDirectionalSaw(AbstractTile& tile) override { DestroyTile(tile); }
  void OnCagePanelEnteredDirectionalSaw(CagePanel& panel);
  Routine LogicChain();
  Routine Sweep(Line line);
  void PrepareSecondSaw();
  void HitPanelIfThereIsPanel();
  void HitCage(IHitThroughTile& cage);

  vec3 aim{0, 0, 0};
  vec3 changeToVerticalPos{0, 0, 0};
  int sawsLaunchedCounter = 0;  // finished sweeps
  std::vector<Ref<CagePanel>> panelsHit;
};

}  // namespace qv
