#pragma once

#include <string>

#include "core/bundles/BundleHandle.h"
#include "platform/routine/Routine.h"

namespace qv {

class SceneObject;

// Loads the template of a layout, actor or character, from either the built-in content or a bundle. The
// bundle stays open for the lifetime of this object. Template names come from level files, which may be
// downloaded, so names that contain a path are rejected.
class SceneTemplate {
 public:
  enum class Kind { LAYOUT, ACTOR, CHARACTER };

  // Timeout for opening a bundle, in seconds of real time.
  static constexpr float TIMEOUT = 8;

  // Loads a template. Finishes immediately unless it has to open a bundle. If bundleName is empty, the
  // template is built in. Logs a warning if the template can't be loaded.
  Routine Fetch(Kind kind, std::string bundleName, std::string name);

  // Returns null if the template couldn't be loaded.
  const SceneObject* Root() const { return root; }

 private:
  Routine Open(std::string bundleName);

  BundleHandle bundle;
  const SceneObject* root = nullptr;
};

}  // namespace qv
