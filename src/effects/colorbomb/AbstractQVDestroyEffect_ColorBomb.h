#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

class Match3BoardPiece;
class TriggerTile;

// What all colour-bomb effects have in common: the bomb charges while its targets are held in place, then a
// volume grows from it over the whole board, and each target that it reaches gets its turn. What becomes of a
// target is up to the derived classes.
class AbstractQVDestroyEffect_ColorBomb : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // An effect has turned an ordinary tile into this power tile.
  inline static Event<TriggerTile&> OnTriggerCreatedByDestroyEffect;

  // ---- Times, in seconds ----
  float firstStageDuration = 1;  // of the charge
  float colliderScaleDelay = 0;
  float colliderScaleDuration = 0.4f;  // in which the volume reaches the whole board
  float effectOnTileDelay = 0.6f;      // from a target's being reached to its end
  float vibrateTime = 0.02f;
  float graphicLaunchDelay = 0;
  // ---- Looks ----
  Ref<SceneObject> absorbingEnergyParticlesPrefab;  // on the bomb, for as long as they play
  Ref<SceneObject> explosionParticlesPrefab;        // after those
  Ref<SceneObject> graphicEffectPrefab;
  Ref<SceneObject> affectedTileGraphicPrefab;
  Ref<SceneObject> trailPrefab;  // flies from the bomb to each target
  float trailSpeed = 16;
  float shakeAmount = 0.05f;
  bool vibratesCB = true;
  bool launchGraphicEffectEarly = false;
  bool sendGraphicEffectToFXPool = false;  // the graphic stays when the effect is over
  // ---- The volume; its box is off until the charge ends ----
  Ref<TilesTriggerListener> triggerListener;
  float colliderScaleSize = 20;
  bool blocksTilesGravity = false;  // nothing falls anywhere before the end

  void WhenCreated() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  AbstractQVDestroyEffect_ColorBomb() : QVDestroyEffect("ColorBomb") {}

  virtual bool IsValidTarget(const AbstractTile& tile) const;
  // What becomes of a target that was reached as the n-th of those that are still waiting.
  virtual Routine WorkOnTarget(Ref<AbstractTile> tile, int n) = 0;

  void BreakOff() override;

 private:
  Routine Run();
  std::vector<Ref<AbstractTile>> HoldTargets();
  void Release();
  void FinishPartner();
  void OnTileEnteredColorBombTrigger(AbstractTile& tile);
  void ReachTheLastOf(const std::vector<Ref<AbstractTile>>& targets);
  Routine CountTarget(Ref<AbstractTile> tile);
  Routine ShowChargeAndBurst();
  Routine ShowMainGraphic();

  Hold ownerProtection;
  int tilesToDestroyCount = 0;
  bool isReaching = false;
};

}  // namespace qv
