#include "platform/object/Scene.h"

namespace qv {

Scene::~Scene() {
  for (SceneObject* root : roots) delete root;
  // What was destroyed last may still point at what was destroyed first.
  for (std::size_t i = remains.size(); i-- > 0;) delete remains[i];
}

void Scene::Adopt(std::unique_ptr<SceneObject> tree) {
  tree->EnterScene(this);
  roots.push_back(tree.release());
}

std::string Scene::Describe() const {
  std::string text = "Scene \"" + name + "\"\n";
  for (const SceneObject* root : Roots()) text += root->Describe(1);
  return text;
}

}  // namespace qv
