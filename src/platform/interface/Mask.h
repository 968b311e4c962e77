#pragma once

#include "platform/interface/InterfacePart.h"

namespace qv {

class Painter;

// Shows what lies below its object only inside of its own rectangle, and lets it be touched only there.
class Mask : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  void Affect(Surroundings& surroundings) override;

  // Whether this point of the world is inside of this mask and those around it.
  bool Shows(vec3 worldPoint) const;

  // Puts this mask and those around it on, or takes them off again.
  void PutOn(Painter& painter) const;
  void TakeOff(Painter& painter) const;

 private:
  const Mask* around = nullptr;
};

}  // namespace qv
