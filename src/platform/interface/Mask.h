#pragma once

#include "platform/interface/InterfacePart.h"

namespace qv {

class Painter;

// Clips everything below its object to its own rectangle, for drawing and for touches.
class Mask : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  void Affect(InheritedSettings& inherited) override;

  // True if this point in world space is inside this mask and all masks around it.
  bool Shows(vec3 worldPoint) const;

  // Start and stop clipping to this mask and all masks around it.
  void PutOn(Painter& painter) const;
  void TakeOff(Painter& painter) const;

 private:
  const Mask* around = nullptr;
};

}  // namespace qv
