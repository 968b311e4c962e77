#pragma once

#include "effects/base/AbstractEffectsController.h"
#include "platform/animate/Tween.h"
#include "platform/base/Math.h"
#include "platform/touch/Finger.h"

namespace qv {

class Animator;

// Makes an ordinary tile glow and grow when it is touched or hit, and shake when a swap fails. Add it to the
// same object as the tile's renderer, whose animator plays the glow and the movements.
class QVNormal_EffectsController : public AbstractEffectsController {
 public:
  static void Describe(ClassDescription& is);

  float scaleMultiplier = 1.1f;
  float scaleAnimDuration = 0.25f;  // in seconds

  void InitComponent(AbstractTile& owner, std::optional<Direction> = {}) override;

  // Makes the tile glow until it is destroyed, because it is about to be matched or has been hit.
  void ActivateGlowPermanently();
  // Stops the permanent glow, because the expected match didn't happen.
  void CancelPermanentGlow();
  // Enlarges the tile. It doesn't shrink again by itself.
  void LaunchScalePunch();
  // Disables LaunchScalePunch, because another effect animates the tile from now on.
  void DisableScalePunch() { isBlockingScalePunch = true; }

  bool IsGlowing() const { return isGlowing; }

 private:
  void HandleOnFingerDown(const FingerRecord& finger);
  void HandleOnFingerUp(const FingerRecord& finger);
  void HandleOnUserStartedTilesSwitch(AbstractTile& moved, AbstractTile* other);
  void HandleOnUserTilesSwitchBad(AbstractTile& moved, AbstractTile* other);
  void HandleOnUserTilesSwitchReturned(AbstractTile& moved, AbstractTile* other);
  void HandleOnNewMove(AbstractTile& moved, AbstractTile* other);
  void HandleOnBreakGem(AbstractTile& broken);

  bool IsOneOf(const AbstractTile& first, const AbstractTile* second) const;
  void SetGlowing(bool on);
  void ScaleModelTo(vec3 scale);

  Ref<Animator> rendererAnimator;
  Tween scaleTween;
  vec3 originalScale{1, 1, 1};
  bool isGlowing = false;
  bool isGlowPermanent = false;
  bool isSwitching = false;
  bool isBlockingScalePunch = false;
};

}  // namespace qv
