#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class CagePanel;

// Stands beside the drawing of a rectangular cage and shows, at each place for which the cage is large
// enough, one of the ornaments that the template has there.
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

// One on each of the four sides, whatever the size.
class MetalBordersPanelDecorator : public PanelDecorator {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Decorate(const CagePanel& panel) override;
};

}  // namespace qv
