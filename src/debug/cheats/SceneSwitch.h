#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Camera;
class Canvas;

// Hides a part of a level, to find out how much it costs to render. Only its cameras and canvases are hidden,
// because deactivating an object would stop its coroutines and animations, and the level would wait for them
// forever.
class SceneSwitch {
 public:
  static void Describe(ClassDescription& is);

  // Whether the current level has this part.
  bool FindPart();
  bool IsShown() const { return cameras.empty() && canvases.empty(); }
  void Hide();
  void Show();

  std::string label;
  std::string name;    // name of the object that contains the cameras and canvases
  std::string camera;  // if set, hides only the camera with this name

 private:
  Ref<SceneObject> object;
  std::vector<std::pair<Ref<Camera>, unsigned>> cameras;  // the hidden cameras with their original layers
  std::vector<Ref<Canvas>> canvases;
};

}  // namespace qv
