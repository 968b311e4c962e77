#pragma once

#include <memory>
#include <string>

namespace qv {

class Scene;
class SceneObject;

// Fills a scene with what the file of its name in content/scenes describes. False if there is no such file or
// nothing can be made of it.
bool BuildScene(Scene& scene);

// The same objects outside of any scene, below one that is there only to hold them. Null where BuildScene
// fails.
std::unique_ptr<SceneObject> ReadSceneFile(const std::string& name);

}  // namespace qv
