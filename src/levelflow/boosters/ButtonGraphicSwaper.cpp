/*
 * Keeps a booster button's sprite, status and interactability in step. The normal, disabled and
 * locked states go through Show, while the highlight leaves the button's image alone and fills the
 * popup instead.
 */
#include "levelflow/boosters/ButtonGraphicSwaper.h"

#include <stdexcept>

#include "core/texts/Localization.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/boosters/PowerUpPopUpController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace qv {

void ButtonGraphicSwaper::Describe(ClassDescription& is) {
  using Swaper = ButtonGraphicSwaper;
  is.Named("ButtonGraphicSwaper");
  is.Field("image", &Swaper::image, is.FROM_OBJECT);
  is.Field("normalSprite", &Swaper::normalSprite);
  is.Field("highlightSprite", &Swaper::highlightSprite);
  is.Field("disabledSprite", &Swaper::disabledSprite);
  is.Field("lockedSprite", &Swaper::lockedSprite);
  is.Field("powerUpCounter", &Swaper::powerUpCounter);
  is.Field("popUp", &Swaper::popUp);
  is.Field("popUpTitleText", &Swaper::popUpTitleText);
  is.Field("popUpText", &Swaper::popUpText);
}

PowerUpPopUpController* ButtonGraphicSwaper::PopUpController() const {
  return popUp ? popUp->Find<PowerUpPopUpController>() : nullptr;
}

void ButtonGraphicSwaper::Show(const Sprite* sprite, SwaperStatus status) {
  // If the image or sprite is missing, the status and the button stay as they were too.
  if (!image || !sprite) return;
  image->sprite = sprite;
  currentStatus = status;
  // Only the locked state blocks presses. A button without uses left stays pressable unless Switch
  // has turned it off.
  Object().Find<Button>()->SetInteractable(isOn && status != SwaperStatus::LOCKED);
  if (powerUpCounter) powerUpCounter->SetActive(status != SwaperStatus::LOCKED);
}

void ButtonGraphicSwaper::Switch(bool on) {
  isOn = on;
  Object().Find<Button>()->SetInteractable(on);
}

void ButtonGraphicSwaper::SetHighlightSprite() {
  if (!highlightSprite) throw std::logic_error("highLighSprite for powerUp must be set");
  currentStatus = SwaperStatus::HIGHLIGHT;
  Object().Find<Button>()->Rest();
  if (powerUpCounter) powerUpCounter->SetActive(true);
  if (!PopUpController()) return;
  // The popup is activated before it is filled, so it is already active when InitComponent raises
  // OnPowerUpPopUpActivated. The booster is looked up on this button's own object.
  popUp->SetActive(true);
  PopUpController()->InitComponent(*Object().Find<AbstractPowerUp>(), *highlightSprite,
                                   Localization::Get(popUpTitleText), Localization::Get(popUpText));
}

}  // namespace qv
