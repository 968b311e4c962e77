#pragma once

#include "platform/object/Component.h"

namespace qv {

class Canvas;
class SpriteRenderer;

// Draws a sprite from the board's space in front of a part of the interface, e.g. in front of the counter
// that it flies to. The sprite itself is hidden, and a copy in the interface's space follows it.
class OverInterface : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Starts drawing the sprite in front of the object. Does nothing if the object is not on a canvas.
  static void Show(SpriteRenderer& sprite, const SceneObject& interfaceObject);

  void EachLateFrame() override;

 private:
  Ref<SpriteRenderer> sprite;
  Ref<SpriteRenderer> shown;
  Ref<Canvas> canvas;
};

}  // namespace qv
