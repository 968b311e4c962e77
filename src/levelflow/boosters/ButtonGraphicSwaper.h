#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Image;
class PowerUpPopUpController;
class Sprite;

enum class SwaperStatus { NONE, NORMAL, HIGHLIGHT, DISABLED, LOCKED };

// The looks of a booster's button. Selected, it opens the plate that tells what to do.
class ButtonGraphicSwaper : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Image> image;
  const Sprite* normalSprite = nullptr;
  const Sprite* highlightSprite = nullptr;  // on the plate
  const Sprite* disabledSprite = nullptr;   // no use is left; a press offers more
  const Sprite* lockedSprite = nullptr;
  Ref<SceneObject> powerUpCounter;
  // ---- The plate, and the keys of its texts ----
  Ref<SceneObject> popUp;
  std::string popUpTitleText;
  std::string popUpText;

  void SetNormalSprite() { Show(normalSprite, SwaperStatus::NORMAL); }
  void SetDisableSprite() { Show(disabledSprite, SwaperStatus::DISABLED); }
  void SetLockedSprite() { Show(lockedSprite, SwaperStatus::LOCKED); }
  void SetHighlightSprite();
  // Switched off, the button can't be pressed in any of these looks.
  void Switch(bool on);

  SwaperStatus CurrentStatus() const { return currentStatus; }
  PowerUpPopUpController* PopUpController() const;

 private:
  void Show(const Sprite* sprite, SwaperStatus status);

  SwaperStatus currentStatus = SwaperStatus::NONE;
  bool isOn = true;
};

}  // namespace qv
