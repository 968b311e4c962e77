#pragma once

#include "platform/draw/MeshRenderer.h"

namespace qv {

// A planet of the paper theatre: a disc one unit wide, over which the texture of its material passes as it
// would round a ball.
class Globe : public MeshRenderer {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void EachFrame() override;

  float secondsPerTurn = 40;

 private:
  float turned = 0;  // from 0 to 1
};

}  // namespace qv
