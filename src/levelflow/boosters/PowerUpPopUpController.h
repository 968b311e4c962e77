#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class AbstractPowerUp;
class Image;
class Label;
class Sprite;

// The plate that tells what to do with the selected booster, and has the button that puts it back. It closes
// when the player's part is over or the booster is deselected.
class PowerUpPopUpController : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<PowerUpPopUpController&> OnPowerUpPopUpActivated;
  inline static Event<PowerUpPopUpController&> OnPowerUpPopUpDeactivated;

  Ref<Image> powerUpImage;
  Ref<Label> powerUpTitle;
  Ref<Label> powerUpText;
  // In a lesson it stays until the booster has worked, and cannot be cancelled.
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
