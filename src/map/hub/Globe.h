#pragma once

#include "platform/draw/MeshRenderer.h"

namespace qv {

// A flat planet: a disc with a diameter of 1, on which the texture moves as if it were on a rotating sphere.
class Globe : public MeshRenderer {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void EachFrame() override;

  float secondsPerTurn = 40;

 private:
  float turned = 0;  // fraction of a full turn, from 0 to 1
};

}  // namespace qv
