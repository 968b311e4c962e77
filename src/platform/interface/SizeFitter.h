#pragma once

#include "platform/interface/InterfacePart.h"

namespace qv {

// Makes its rectangle as large as what it holds: the children of a layout, a text or a picture.
class SizeFitter : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  bool fitsWidth = true;
  bool fitsHeight = true;
  vec2 margin{0, 0};  // added to the content's size
  vec2 smallest{0, 0};

  void Arrange() override;

  // Fits an object that has such a component, switched on.
  static void Fit(SceneObject& object);
};

}  // namespace qv
