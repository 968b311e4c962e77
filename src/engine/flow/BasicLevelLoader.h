#pragma once

#include "engine/flow/AbstractMatch3Loader.h"

namespace qv {

// The default loader, used if the engine is not given another one. Plays the boards that are already in the
// scene, or else an example level. The boards themselves define their goals and moves.
class BasicLevelLoader : public AbstractMatch3Loader {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine LoadLevel() override;
};

}  // namespace qv
