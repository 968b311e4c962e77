#pragma once

#include <memory>
#include <string>

namespace qv {

class Scene;
class SceneObject;

// Fills a scene with the objects from its file in content/scenes. Returns false if the file is missing or
// can't be read.
bool BuildScene(Scene& scene);

// Reads a scene's objects without adding them to a scene. The returned object is only a container: the
// scene's root objects are its children. Returns null if the file is missing or can't be read.
std::unique_ptr<SceneObject> ReadSceneFile(const std::string& name);

}  // namespace qv
