/*
 * Shows the instructions of the selected booster and offers a cancel button. It closes when a
 * booster is deselected or its manual part ends.
 */
#include "levelflow/boosters/PowerUpPopUpController.h"

#include "levelflow/boosters/AbstractPowerUp.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

void PowerUpPopUpController::Describe(ClassDescription& is) {
  is.Named("PowerUpPopUpController");
  is.Field("powerUpImage", &PowerUpPopUpController::powerUpImage);
  is.Field("powerUpTitle", &PowerUpPopUpController::powerUpTitle);
  is.Field("powerUpText", &PowerUpPopUpController::powerUpText);
  is.Method("PressCancelButton", &PowerUpPopUpController::PressCancelButton);
}

void PowerUpPopUpController::WhenCreated() {
  AbstractPowerUp::OnCancelPowerUp.Subscribe(this, [this](AbstractPowerUp&) {
    DeactivatePopUp();
    hasToUseTutorial = false;
  });
  AbstractPowerUp::OnPowerUpManualPartEnded.Subscribe(this, [this](AbstractPowerUp&) {
    // During a tutorial the popup stays open until the booster is deselected, which also ends the
    // tutorial mode.
    if (!hasToUseTutorial) DeactivatePopUp();
  });
}

void PowerUpPopUpController::InitComponent(AbstractPowerUp& selected, const Sprite& sprite,
                                           const std::string& title, const std::string& text) {
  powerUp = selected;
  // Keeps only a pointer, so the sprite must outlive its use here.
  powerUpImage->sprite = &sprite;
  powerUpTitle->text = title;
  powerUpText->text = text;
  OnPowerUpPopUpActivated(*this);
}

AbstractPowerUp* PowerUpPopUpController::CurrentPowerUp() const { return powerUp.Get(); }

void PowerUpPopUpController::PressCancelButton() {
  // Acts as a second press on the booster's button, so the same locks apply.
  if (!hasToUseTutorial && powerUp && powerUp->IsSelected()) powerUp->PressPowerUpButton();
}

void PowerUpPopUpController::DeactivatePopUp() {
  // The end of the manual part and the deselection can both arrive for one booster. This check
  // keeps the event from being raised twice.
  if (!Object().IsActiveItself()) return;
  OnPowerUpPopUpDeactivated(*this);
  Object().SetActive(false);
}

}  // namespace qv
