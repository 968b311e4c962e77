#pragma once

#include "platform/interface/Button.h"

namespace qv {

class Image;
class Sprite;

// A button that switches between on and off with each tap.
class Toggle : public Button {
 public:
  static void Describe(ClassDescription& is);

  bool isOn = true;
  Ref<Image> picture;  // shows one of the two sprites below
  const Sprite* onSprite = nullptr;
  const Sprite* offSprite = nullptr;
  Ref<SceneObject> mark;  // active only while the toggle is on

  Event<bool> onChanged;

  // Switches it on or off. Raises onChanged if the state has changed.
  void Set(bool on);
  // Switches it on or off without raising onChanged, for example to show a stored setting.
  void Show(bool on) { isOn = on; }

  void Arrange() override;

 protected:
  void Act() override { Set(!isOn); }
};

}  // namespace qv
