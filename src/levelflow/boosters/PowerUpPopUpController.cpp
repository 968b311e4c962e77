#include "levelflow/boosters/PowerUpPopUpController.h"

#include "core/AudioEventsBroadcaster.h"
#include "effects/boosters/BoardTouch.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/boosters/AbstractPowerUpAction.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void PowerUpPopUpController::Describe(ClassDescription& is) {
  is.Named("PowerUpPopUpController");
  is.Field("powerUpImage", &PowerUpPopUpController::powerUpImage);
  is.Field("powerUpTitle", &PowerUpPopUpController::powerUpTitle);
  is.Field("powerUpText", &PowerUpPopUpController::powerUpText);
  is.Method("PressCancelButton", &PowerUpPopUpController::PressCancelButton);
  is.Method("DeactivatePopUp", &PowerUpPopUpController::DeactivatePopUp);
}

void PowerUpPopUpController::WhenCreated() {
  AbstractPowerUp::OnCancelPowerUp.Subscribe(this, [this](AbstractPowerUp&) {
    DeactivatePopUp();
    hasToUseTutorial = false;
  });
  AbstractPowerUp::OnPowerUpManualPartEnded.Subscribe(this, [this](AbstractPowerUp&) {
    if (!hasToUseTutorial) DeactivatePopUp();
  });
}

void PowerUpPopUpController::InitComponent(AbstractPowerUp& selected, const Sprite& sprite,
                                           const std::string& title, const std::string& text) {
  powerUp = selected;
  Write(sprite, title, text);
  Object().Find<Animator>()->Play("Entry");
  taps = TobrinInputManager::Instance()->Tap.Subscribe(this, [this](const FingerRecord& finger) {
    if (BoardTouch::IsForBoard(*finger) && MayRunRoutines()) Start(AnswerTap());
  });
  OnPowerUpPopUpActivated(*this);
}

void PowerUpPopUpController::Write(const Sprite& sprite, const std::string& title, const std::string& text) {
  powerUpImage->sprite = &sprite;
  powerUpTitle->text = title;
  powerUpText->text = text;
}

Routine PowerUpPopUpController::AnswerTap() {
  co_await NextFrame();
  if (!hasToUseTutorial) Object().Find<Animator>()->Trigger("Vain");
}

// Its clip closes it, or the next touch of the board. The second half of a double click falls on the plate.
void PowerUpPopUpController::Refuse(const Sprite& sprite, const std::string& title,
                                    const std::string& reason) {
  StopRoutines();
  Object().SetActive(true);
  Write(sprite, title, reason);
  Object().Find<Animator>()->ResetTrigger("Vain");
  Object().Find<Animator>()->Play("Refusal");
  AudioEventsBroadcaster::SendAudioEvent("UI_Refuse");
  taps = TobrinInputManager::Instance()->FingerDown.Subscribe(this, [this](const FingerRecord& finger) {
    if (BoardTouch::IsForBoard(*finger)) Start(MakeWay());
  });
  OnPowerUpPopUpActivated(*this);
}

Routine PowerUpPopUpController::MakeWay() {
  co_await NextFrame();
  DeactivatePopUp();
}

AbstractPowerUp* PowerUpPopUpController::CurrentPowerUp() const { return powerUp.Get(); }

void PowerUpPopUpController::PressCancelButton() {
  if (hasToUseTutorial) return;
  powerUp && powerUp->IsSelected() ? powerUp->PressPowerUpButton() : DeactivatePopUp();
}

void PowerUpPopUpController::DeactivatePopUp() {
  if (!Object().IsActiveItself()) return;
  taps.End();
  OnPowerUpPopUpDeactivated(*this);
  Object().SetActive(false);
}

}  // namespace qv
