#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class AbstractPowerUp;
class Image;
class Label;
class Sprite;

// The popup with instructions for the selected booster and a button to cancel it. Closes when the booster
// needs no further input or is deselected.
class PowerUpPopUpController : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<PowerUpPopUpController&> OnPowerUpPopUpActivated;
  inline static Event<PowerUpPopUpController&> OnPowerUpPopUpDeactivated;

  Ref<Image> powerUpImage;
  Ref<Label> powerUpTitle;
  Ref<Label> powerUpText;
  // During a tutorial, the popup can't be cancelled and stays open until the booster has finished.
  bool hasToUseTutorial = false;

  void WhenCreated() override;
  void InitComponent(AbstractPowerUp& selected, const Sprite& sprite, const std::string& title,
                     const std::string& text);
  AbstractPowerUp* CurrentPowerUp() const;
  void PressCancelButton();

 private:
  void DeactivatePopUp();

  Ref<AbstractPowerUp> powerUp;
};

}  // namespace qv
