/*
 * Removes the head after a delay and makes it blink after random pauses of 2 to 5 seconds.
 */
#include "characters/creatures/pit/OktravexTile.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void OktravexTile::Describe(ClassDescription& is) {
  is.Extends<SpecialTile>();
  is.Named("OktravexTile");
}

void OktravexTile::WhenStarted() {
  SpecialTile::WhenStarted();
  // Shifts only the model along z; the tile's own position is unchanged.
  if (Model()) Model()->Place().SetLocalPosition(Model()->Place().LocalPosition() + vec3(0, 0, 1));
}

Routine OktravexTile::WaitAndDestroy(float seconds) {
  co_await Seconds(seconds);
  Destroy({.usePoints = false, .useSound = false});
}

void OktravexAnimationController::Describe(ClassDescription& is) {
  is.Named("OktravexAnimationController");
  is.Field("animator", &OktravexAnimationController::animator, ClassDescription::FROM_OBJECT);
}

// Without an animator, the routine ends at once. Otherwise, the animator is tested again before
// each new pause.
Routine OktravexAnimationController::IdleOktravex() {
  while (animator) {
    co_await Seconds(GetWorld().looks.Range(2.0f, 5.0f));
    co_await BlinkOktravex();
    co_await NextFrame();
  }
}

Routine OktravexAnimationController::BlinkOktravex() {
  animator->Trigger("Blink");
  co_await NextFrame();
}

}  // namespace qv
