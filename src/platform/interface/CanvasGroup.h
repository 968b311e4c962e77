#pragma once

#include "platform/interface/InterfacePart.h"

namespace qv {

// Fades or disables a part of the interface as a whole.
class CanvasGroup : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  float alpha = 1;
  bool interactable = true;  // false if its buttons can't be pressed
  bool blocksTouch = true;   // false to let touches through to what is behind it
  bool fadesAlone = false;   // ignores the alpha of the groups around it

  void Affect(InheritedSettings& inherited) override;
};

}  // namespace qv
