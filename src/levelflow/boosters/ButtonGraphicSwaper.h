#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Image;
class PowerUpPopUpController;
class Sprite;

enum class SwaperStatus { NONE, NORMAL, HIGHLIGHT, DISABLED, LOCKED };

// Changes the appearance of a booster's button. Selecting the booster opens a popup with instructions.
class ButtonGraphicSwaper : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Image> image;
  const Sprite* normalSprite = nullptr;
  const Sprite* highlightSprite = nullptr;  // shown in the popup
  const Sprite* disabledSprite = nullptr;   // no uses left; pressing the button offers more
  const Sprite* lockedSprite = nullptr;
  Ref<SceneObject> powerUpCounter;
  // ---- The popup with instructions, and the localization keys of its texts ----
  Ref<SceneObject> popUp;
  std::string popUpTitleText;
  std::string popUpText;

  void SetNormalSprite() { Show(normalSprite, SwaperStatus::NORMAL); }
  void SetDisableSprite() { Show(disabledSprite, SwaperStatus::DISABLED); }
  void SetLockedSprite() { Show(lockedSprite, SwaperStatus::LOCKED); }
  void SetHighlightSprite();
  // Enables or disables the button. A disabled button can't be pressed, regardless of its sprite.
  void Switch(bool on);

  SwaperStatus CurrentStatus() const { return currentStatus; }
  PowerUpPopUpController* PopUpController() const;

 private:
  void Show(const Sprite* sprite, SwaperStatus status);

  SwaperStatus currentStatus = SwaperStatus::NONE;
  bool isOn = true;
};

}  // namespace qv
