#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Camera;
class Canvas;

// Takes a part of a level out of the picture, to see what drawing it costs. Only its cameras and canvases are
// blanked: an object that is switched off loses its routines and animations, and the level would wait for
// them.
class SceneSwitch {
 public:
  static void Describe(ClassDescription& is);

  // The level at hand has this part.
  bool FindPart();
  bool IsShown() const { return cameras.empty() && canvases.empty(); }
  void Hide();
  void Show();

  std::string label;
  std::string name;    // of the object below which they stand
  std::string camera;  // just the one of this name; empty for all

 private:
  Ref<SceneObject> object;
  std::vector<std::pair<Ref<Camera>, unsigned>> cameras;  // with the layers that they saw
  std::vector<Ref<Canvas>> canvases;
};

}  // namespace qv
