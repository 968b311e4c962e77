#pragma once

#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

struct SceneTutorials {
  static void Describe(ClassDescription& is);
  std::string scene;
  std::vector<std::string> tutorialItems;
};

// The tutorials that are created when a scene is loaded.
struct Tutorials {
  static void Describe(ClassDescription& is);
  std::vector<SceneTutorials> scenesTutorials;

  std::vector<std::string> GetTutorialsForScene(const std::string& sceneName) const;
};

}  // namespace qv
