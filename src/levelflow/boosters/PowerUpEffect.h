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

// The action of all boosters that affect the board. Launches an effect, either immediately or on the tile,
// cell or cage that the player taps. Taps on invalid targets are ignored, and the player can tap again.
class PowerUpEffect : public AbstractPowerUpAction {
 public:
  static void Describe(ClassDescription& is);

  struct PUPSoundEvent {
    static void Describe(ClassDescription& is);
    std::string audioEvent;
    float delay = 0;
  };

  // Raised when an effect has been launched.
  inline static Event<PowerUpEffect&> OnPUPUsed;

  Ref<SceneObject> effect;
  float effectRotation = 0;
  // ---- When the effect starts, and when the action is complete ----
  bool isInstant = false;                    // start the effect as soon as the booster is selected
  bool needsInstantiation = false;           // like isInstant, but for effects that the player controls
  bool needsInstantiationOnTileTap = false;  // complete the action when the effect ends, not when it starts
  bool isSimplyDestroyTile = false;          // destroy the tapped tile without an effect
  bool canRemoveAllLayersFromPiece = false;  // with isSimplyDestroyTile: also clear all layers of the cell
  // ---- Valid targets ----
  bool tappedTileNeedsColor = false;  // accept only coloured tiles and colour bombs, not cages
  bool isBlaster = false;             // accept only targets that can be damaged
  bool canTargetBlankPieces = true;
  // ---- Sounds ----
  std::vector<PUPSoundEvent> effectSound;
  std::string firstTimeM7VZAudio;

  // Set during a tutorial. If the player then cancels the effect, it starts again.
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

  Ref<DestroyEffect> destroyEffect;  // the effect that the action waits for
  Subscription taps;
  bool isWaitingForTap = false;
  bool previousNotifyNullTap = false;
  bool isUnderWay = false;
  bool hasEffectWorked = false;  // whether the effect ended by itself instead of being destroyed
};

}  // namespace qv
