#pragma once

#include "platform/object/Component.h"

namespace qv {

class Canvas;
class SpriteRenderer;

// Lets a sprite that moves in the board's space be seen in front of a part of the interface, where it would
// otherwise vanish behind the plate of the counter that it flies to. A double in the interface's space
// follows it.
class OverInterface : public Component {
 public:
  static void Describe(ClassDescription& is);

  // From now on. Nothing happens if the object stands on no canvas.
  static void Show(SpriteRenderer& sprite, const SceneObject& interfaceObject);

  void EachLateFrame() override;

 private:
  Ref<SpriteRenderer> sprite;
  Ref<SpriteRenderer> shown;
  Ref<Canvas> canvas;
};

}  // namespace qv
