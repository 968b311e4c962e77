#pragma once

#include <string>
#include <vector>

#include "levelflow/boosters/AbstractPowerUpAction.h"
#include "platform/touch/Finger.h"
#include "tiles/ITriggerEffect.h"

namespace qv {

class Cage;
class DestroyEffect;
class Match3BoardPiece;

// The work of every booster that acts on the board: launches an effect, at once or on what the player taps.
// A tap on something that it has no use for is passed over, and the player may tap again.
class PowerUpEffect : public AbstractPowerUpAction {
 public:
  static void Describe(ClassDescription& is);

  struct PUPSoundEvent {
    static void Describe(ClassDescription& is);
    std::string audioEvent;
    float delay = 0;
  };

  // It has launched an effect.
  inline static Event<PowerUpEffect&> OnPUPUsed;

  Ref<SceneObject> effect;
  float effectRotation = 0;
  // ---- When the effect comes, and when the work is done ----
  bool isInstant = false;                    // with the selection
  bool needsInstantiation = false;           // the same, and the player steers it
  bool needsInstantiationOnTileTap = false;  // done when the effect is over, not when it is launched
  bool isSimplyDestroyTile = false;          // no effect: the tapped tile goes
  bool canRemoveAllLayersFromPiece = false;  // and then its whole floor
  // ---- What may be tapped ----
  bool tappedTileNeedsColor = false;  // or is a colour bomb; no cage
  bool isBlaster = false;             // only what takes harm
  bool canTargetBlankPieces = true;
  // ---- Sounds ----
  std::vector<PUPSoundEvent> effectSound;
  std::string firstTimeM7VZAudio;

  // In a lesson, an effect that the player has cancelled begins again.
  bool hasToUseTutorial = false;

  void WhenCreated() override;
  void WhenDestroyed() override { StopWaitingForTap(); }
  void Activate() override;
  void Deactivate() override;
  bool IsUnderWay() const override { return isUnderWay; }

  void SpawnEffect(AbstractTile* targetTile, const SceneObject& model, const EffectParameters& parameters);

 private:
  void HandleTap(const FingerRecord& finger);
  void TapTile(AbstractTile& tile);
  void TapBlankPiece(Match3BoardPiece& piece);
  void TapCage(const Cage& cage, const Match3BoardPiece& piece);
  void LaunchAt(AbstractTile* tile, Match3BoardPiece* piece);
  void DestroyTile(AbstractTile& targetTile);
  void StopWaitingForTap();

  void HandleOnDestroyEffectCanceled(DestroyEffect& cancelled);
  void HandleOnDestroyEffectManualPartEnded(DestroyEffect& steered);
  void HandleOnDestroyEffectFinished(DestroyEffect& finished);
  void PlaySoundEffect();
  Routine PlaySound(PUPSoundEvent sound);

  Ref<DestroyEffect> destroyEffect;  // the one whose end it waits for
  Subscription taps;
  bool isWaitingForTap = false;
  bool wereNullTapsTold = false;
  bool isUnderWay = false;
  bool hasEffectWorked = false;  // it came to its own end, and was not just taken away
};

}  // namespace qv
