#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class CagePanel;

// Adds random ornaments to a rectangular cage. Shows one ornament at each position for which the cage is
// large enough. Add it to the same object as the CagePanelRenderer.
class PanelDecorator : public Component {
 public:
  static void Describe(ClassDescription& is);

  using Ornaments = std::vector<Ref<SceneObject>>;
  Ornaments upperDecorators, downDecorators, leftDecorators, rightDecorators;
  Ornaments ulDecorators, urDecorators, dlDecorators, drDecorators;
  Ornaments centerDecorators;

  void WhenStarted() override;
  void SetSortingOrder(int order);

 protected:
  virtual void Decorate(const CagePanel& panel);
  void ShowOneOf(const Ornaments& ornaments) const;

 private:
  std::vector<SceneObject*> AllOrnaments() const;
};

// Shows one ornament on each of the four sides, regardless of the cage's size.
class MetalBordersPanelDecorator : public PanelDecorator {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Decorate(const CagePanel& panel) override;
};

}  // namespace qv
