#pragma once

namespace qv {

class Scene;

// Fills a scene with what the file of its name in content/scenes describes. False if there is no such file or
// nothing can be made of it.
bool BuildScene(Scene& scene);

}  // namespace qv
