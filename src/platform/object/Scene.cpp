#include "platform/object/Scene.h"

namespace qv {

Scene::~Scene() {
  for (SceneObject* root : roots) delete root;
  // Objects that were destroyed later may still point to those destroyed earlier, so free them in reverse
  // order.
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
