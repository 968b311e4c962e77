#pragma once

#include <string>

#include "core/bundles/BundleHandle.h"
#include "platform/routine/Routine.h"

namespace qv {

class SceneObject;

// The template of a layout, an actor or a character, out of the game's own content or out of a bundle, which
// stays open for as long as this lives. Its name comes from level data, so it is never taken for a path.
class SceneTemplate {
 public:
  enum class Kind { LAYOUT, ACTOR, CHARACTER };

  // Real seconds for which a bundle is waited for.
  static constexpr float PATIENCE = 8;

  // Takes no time unless a bundle has to be opened; without a bundle's name the template is built in. The log
  // says why there is none.
  Routine Fetch(Kind kind, std::string bundleName, std::string name);

  // Null if it could not be had.
  const SceneObject* Root() const { return root; }

 private:
  Routine Open(std::string bundleName);

  BundleHandle bundle;
  const SceneObject* root = nullptr;
};

}  // namespace qv
