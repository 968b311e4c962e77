#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Material;
class Painter;

// A component that can be seen. The sorting layer decides first what covers what, then the order, then the distance; its
// object's render layer decides which cameras see it at all.
class Renderer : public Component {
 public:
  Renderer();
  ~Renderer() override;
  static void Describe(ClassDescription& is);

  int sortingLayer = 0;  // see SortingLayers
  int order = 0;
  const Material* material = nullptr;  // null for the usual one
  bool visible = true;

  // The box in the world that it fills. Nothing is drawn when a camera does not see it.
  virtual Bounds WorldBounds() const = 0;

  // Hands over its triangles.
  virtual void Draw(Painter& painter) const = 0;

  // ---- Sorting layers by name ----

  void SetSortingLayer(std::string_view name);
  const std::string& SortingLayerName() const;

  // ---- Materials ----

  // Most have the one above; a mesh of several parts has more.
  virtual int MaterialCount() const { return 1; }
  virtual const Material* MaterialAt(int place) const { return place == 0 ? material : nullptr; }
  virtual void SetMaterialAt(int place, const Material* chosen);

  // A copy of the material for this renderer alone, made at the first call. Changing it leaves all others as they are.
  Material& OwnMaterial(int place = 0);

  // True while some camera sees it.
  bool IsSeen() const { return seen; }

 protected:
  void WorkChanged() override;

 private:
  friend class Drawing;
  std::vector<std::unique_ptr<Material>> ownMaterials;
  int drawingPlace = -1;  // in the list of everything that can be seen
  bool seen = false;
  bool seenNow = false;
};

}  // namespace qv
