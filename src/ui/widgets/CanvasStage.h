#pragma once

#include <vector>

#include "platform/interface/InterfacePart.h"

namespace qv {

class Renderer;

// A place on a canvas for what belongs to the world, such as a puppet or sparks. All of that below it is
// drawn over the canvas, fades with it, and hides behind the popups that lie over its window, until the last
// of them has faded. Its scale says how many units of the canvas one unit of the world takes.
class CanvasStage : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  // Puts a copy of this template on the stage.
  SceneObject& Present(const SceneObject& model);

  void WhenCreated() override { GatherCast(); }
  void Affect(Surroundings& surroundings) override;

 private:
  void GatherCast();
  float ShareInSight() const;

  std::vector<Ref<Renderer>> cast;
};

}  // namespace qv
