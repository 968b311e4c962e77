#pragma once

#include <vector>

#include "platform/interface/InterfacePart.h"

namespace qv {

class Renderer;

// Shows objects of the world, such as characters and particles, on a canvas. All descendants of this object
// are drawn over the canvas and fade with it. Popups on top of its window hide the stage until the last of
// them has faded out. The stage's scale is the number of canvas units per world unit.
class CanvasStage : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  // Instantiates this template on the stage.
  SceneObject& Present(const SceneObject& model);

  void WhenCreated() override { FindRenderers(); }
  void Affect(InheritedSettings& inherited) override;

 private:
  void FindRenderers();
  float VisibleFraction() const;

  std::vector<Ref<Renderer>> renderers;
};

}  // namespace qv
