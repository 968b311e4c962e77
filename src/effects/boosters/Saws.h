#pragma once

#include <vector>

#include "effects/base/EffectTools.h"
#include "effects/base/QVDestroyEffect.h"

namespace qv {

class CagePanel;
class IHitThroughTile;
class Match3BoardPiece;

// What both saws share. The saw's own animation carries its volume along a line whenever it is switched on,
// and each tile that the volume touches goes at once. Nothing falls into the line meanwhile.
class SawEffect : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> sawObject;
  Ref<TilesTriggerListener> triggerListener;
  float animDuration = 3;  // seconds of one sweep

  void WhenCreated() override;
  void EachLateFrame() override;

 protected:
  enum Line { ROW, COLUMN };

  SawEffect() : QVDestroyEffect("Saw") {}

  virtual void OnTileEnteredDirectionalSaw(AbstractTile& tile) = 0;

  // Where the player has aimed: a cage's invisible tile stands on the cell that was touched.
  static vec3 AimOf(const AbstractTile& tile);
  static std::vector<Ref<Match3BoardPiece>> PiecesOn(Line line, vec3 through);
  void CloseLine(Line line, vec3 through);
  // Stands here, turned by the booster's angle, and switches the saw on.
  void BeginAt(vec3 place, float angle);

 private:
  CellsInSight inSight;
};

// Cuts the row of its tile from the left. Line tiles of that row have nothing left to shoot at.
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

// Cuts the row of its target, then the column. It also hits bare floors, and the cages that it crosses once
// in each sweep.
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
  int sawsLaunchedCounter = 0;  // sweeps that are over
  std::vector<Ref<CagePanel>> panelsHit;
};

}  // namespace qv
