#pragma once

#include "platform/interface/Button.h"

namespace qv {

class Image;
class Sprite;

// A switch: each tap turns it over.
class Toggle : public Button {
 public:
  static void Describe(ClassDescription& is);

  bool isOn = true;
  Ref<Image> picture;  // shows one of these two
  const Sprite* onSprite = nullptr;
  const Sprite* offSprite = nullptr;
  Ref<SceneObject> mark;  // only there while it is on

  Event<bool> onChanged;

  // Turns it over and tells the listeners, if that changes anything.
  void Set(bool on);
  // Does so without telling anybody, as when a screen shows what is stored.
  void Show(bool on) { isOn = on; }

  void Arrange() override;

 protected:
  void Act() override { Set(!isOn); }
};

}  // namespace qv
