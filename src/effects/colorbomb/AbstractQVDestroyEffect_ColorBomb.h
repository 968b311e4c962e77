#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

class Match3BoardPiece;
class TriggerTile;

// Base class of the colour-bomb effects. The bomb charges while its targets are held in place. Then a volume
// grows from it over the whole board, and derived classes decide what happens to each target that it reaches.
class AbstractQVDestroyEffect_ColorBomb : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // Raised when an effect has turned a normal tile into this power tile.
  inline static Event<TriggerTile&> OnTriggerCreatedByDestroyEffect;

  // ---- Times, in seconds ----
  float firstStageDuration = 1;  // seconds that the bomb charges
  float colliderScaleDelay = 0;
  float colliderScaleDuration = 0.4f;  // seconds until the volume covers the whole board
  float effectOnTileDelay = 0.6f;      // seconds between reaching a target and destroying or converting it
  float vibrateTime = 0.02f;
  float graphicLaunchDelay = 0;
  // ---- Visuals ----
  Ref<SceneObject> absorbingEnergyParticlesPrefab;  // shown on the bomb until they have finished
  Ref<SceneObject> explosionParticlesPrefab;        // shown after the absorbing particles
  Ref<SceneObject> graphicEffectPrefab;
  Ref<SceneObject> affectedTileGraphicPrefab;
  Ref<SceneObject> trailPrefab;  // flies from the bomb to each target
  float trailSpeed = 16;
  float shakeAmount = 0.05f;
  bool vibratesCB = true;
  bool launchGraphicEffectEarly = false;
  bool sendGraphicEffectToFXPool = false;  // keep the graphic when the effect is over
  // ---- Trigger volume; its collider is disabled until the charge ends ----
  Ref<TilesTriggerListener> triggerListener;
  float colliderScaleSize = 20;
  // If true, no tile falls between the end of the charge and the end of the effect.
  bool blocksTilesGravity = false;

  void WhenCreated() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  AbstractQVDestroyEffect_ColorBomb() : QVDestroyEffect("ColorBomb") {}

  virtual bool IsValidTarget(const AbstractTile& tile) const;
  // Handles a target that the volume has reached. `n` is the number of targets being handled, including this
  // one.
  virtual Routine WorkOnTarget(Ref<AbstractTile> tile, int n) = 0;

  void Abort() override;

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
