#pragma once

#include "effects/base/AbstractEffectsController.h"
#include "platform/animate/Tween.h"
#include "platform/base/Math.h"
#include "platform/touch/Finger.h"

namespace qv {

class Animator;

// Lets an ordinary tile glow and swell when it is touched or hit, and shake when it can't be swapped. It
// stands beside the tile's renderer, whose animator shows the glow and the little movements.
class QVNormal_EffectsController : public AbstractEffectsController {
 public:
  static void Describe(ClassDescription& is);

  float scaleMultiplier = 1.1f;
  float scaleAnimDuration = 0.25f;  // seconds

  void InitComponent(AbstractTile& owner, std::optional<Direction> = {}) override;

  // Glows until the tile goes, because it is about to be matched or has been hit.
  void ActivateGlowPermanently();
  // Undoes that: the match did not come.
  void CancelPermanentGlow();
  // Swells, and stays so.
  void LaunchScalePunch();
  // From now on the tile keeps its size: somebody else moves it.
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
