#pragma once

#include "engine/flow/AbstractMatch3Loader.h"

namespace qv {

// The loader of an engine that was given none: it plays the boards that stand in the scene, or a small
// example. Goals and moves are those that the boards bring themselves.
class BasicLevelLoader : public AbstractMatch3Loader {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine LoadLevel() override;
};

}  // namespace qv
