/*
 * Maps the scene and tutorial lists to their data keys and looks up the tutorials of one scene by
 * its exact name.
 */
#include "data/config/Tutorials.h"

#include <algorithm>

#include "platform/describe/Describe.h"

namespace qv {

void SceneTutorials::Describe(ClassDescription& is) {
  is.Field("scene", &SceneTutorials::scene);
  is.Field("tutorialItems", &SceneTutorials::tutorialItems);
}

void Tutorials::Describe(ClassDescription& is) { is.Field("scenesTutorials", &Tutorials::scenesTutorials); }

std::vector<std::string> Tutorials::GetTutorialsForScene(const std::string& sceneName) const {
  auto scene = std::ranges::find(scenesTutorials, sceneName, &SceneTutorials::scene);
  // An empty name gives no tutorials even if an entry's scene is empty too.
  if (scene == scenesTutorials.end() || sceneName.empty()) return {};
  return scene->tutorialItems;
}

}  // namespace qv
