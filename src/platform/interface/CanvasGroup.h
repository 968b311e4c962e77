#pragma once

#include "platform/interface/InterfacePart.h"

namespace qv {

// Fades or switches off a part of the interface as a whole.
class CanvasGroup : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  float alpha = 1;
  bool interactable = true;  // its buttons can be pressed
  bool blocksTouch = true;   // fingers do not reach what lies behind it
  bool fadesAlone = false;   // however faint all around it is

  void Affect(Surroundings& surroundings) override;
};

}  // namespace qv
