#pragma once

#include "platform/interface/InterfacePart.h"

namespace qv {

// Resizes its rectangle to fit the content: the children of a layout, a text or an image.
class SizeFitter : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  bool fitsWidth = true;
  bool fitsHeight = true;
  vec2 margin{0, 0};  // added to the content's size
  vec2 smallest{0, 0};

  void Arrange() override;

  // Resizes the object if it has a SizeFitter that is enabled.
  static void Fit(SceneObject& object);
};

}  // namespace qv
