/*
 * Switches a link-and-destroy effect, its booster and the booster's popup to tutorial mode. Events
 * report when such an effect is created and when the popup closes. Activation may come before or
 * after the effect exists, because both paths end in ApplyTutorialModes.
 */
#include "tutorials/board/LinkAndDestroyTutorialHelper.h"

#include "effects/boosters/LinkAndDestroyEffect.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/boosters/PowerUpEffect.h"
#include "levelflow/boosters/PowerUpPopUpController.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

// The tile limits aren't described here, so they stay 0 until code sets them.
void LinkAndDestroyTutorialHelper::Describe(ClassDescription& is) {
  is.Named("LinkAndDestroyTutorialHelper");
  is.Field("selectedGraphicPrefab", &LinkAndDestroyTutorialHelper::selectedGraphicPrefab);
  is.Field("linkGameObject", &LinkAndDestroyTutorialHelper::linkGameObject);
}

void LinkAndDestroyTutorialHelper::WhenCreated() {
  LinkAndDestroyEffect::OnLinkAndDestroyEffectCreated.Subscribe(
      this, &LinkAndDestroyTutorialHelper::HandleOnEffectCreated);
  // The check leaves the popup alone when it closes outside a tutorial.
  PowerUpPopUpController::OnPowerUpPopUpDeactivated.Subscribe(this, [this](PowerUpPopUpController&) {
    if (isTutorialHelping) DeactivateTutorialHelper();
  });
}

void LinkAndDestroyTutorialHelper::ActivateTutorialHelper() {
  isTutorialHelping = true;
  ApplyTutorialModes();
}

void LinkAndDestroyTutorialHelper::DeactivateTutorialHelper() {
  isTutorialHelping = false;
  // Both references are still null if the tutorial ends before an effect was created.
  if (powerUpPopUpController) powerUpPopUpController->hasToUseTutorial = false;
  if (powerUpEffect) powerUpEffect->hasToUseTutorial = false;
}

// Finds the booster that created the effect, and the booster's popup, which is already open at this point.
void LinkAndDestroyTutorialHelper::HandleOnEffectCreated(LinkAndDestroyEffect& effect) {
  const Ref<AbstractPowerUp> booster = AbstractPowerUp::usingPUP;
  linkAndDestroy = effect;
  // The cast gives null if the booster's action isn't a PowerUpEffect, and then ApplyTutorialModes
  // changes nothing.
  powerUpEffect = booster ? dynamic_cast<PowerUpEffect*>(booster->powerUpActionInst.Get()) : nullptr;
  powerUpPopUpController = GetWorld().Find<PowerUpPopUpController>();
  if (isTutorialHelping) ApplyTutorialModes();
}

void LinkAndDestroyTutorialHelper::ApplyTutorialModes() {
  // The mode is applied to all three objects or to none. If activation comes too early,
  // HandleOnEffectCreated tries again later.
  if (!linkAndDestroy || !powerUpPopUpController || !powerUpEffect) return;
  if (selectedGraphicPrefab) linkAndDestroy->selectedGraphicPrefab = selectedGraphicPrefab;
  if (linkGameObject) linkAndDestroy->linkGameObject = linkGameObject;
  linkAndDestroy->isTutorial = true;
  linkAndDestroy->canLinkThroughBlanks = false;
  linkAndDestroy->minSelectedTiles = minTilesToDestroy;
  linkAndDestroy->maxSelectedTiles = maxTilesToDestroy;
  powerUpPopUpController->hasToUseTutorial = true;
  powerUpEffect->hasToUseTutorial = true;
}

}  // namespace qv
