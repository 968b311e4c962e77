#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Math.h"
#include "platform/draw/Layers.h"
#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
class Painter;

// A component that can be seen. The sorting layer decides first what covers what, then the order, then the
// distance; its object's render layer decides which cameras see it at all.
class Renderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  SortingLayer sortingLayer = 0;
  int order = 0;
  MaterialLink material;  // null for the usual one
  bool visible = true;
  Ref<Camera> viewer;  // the only camera that draws it, whatever its layer; unset for all that draw its layer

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
  virtual MaterialLink MaterialAt(int place) const { return place == 0 ? material : MaterialLink(); }
  virtual void SetMaterialAt(int place, MaterialLink chosen);

  // A copy of the material for this renderer alone, made at the first call. Changing it leaves all others as
  // they are.
  Material& OwnMaterial(int place = 0);

  // True while some camera sees it.
  bool IsSeen() const { return seen; }

 protected:
  void WorkChanged() override;

 private:
  friend class Drawing;
  std::vector<const Material*> ownMaterials;  // which of its materials nobody else may have changed
  int drawingPlace = -1;                      // in the list of everything that can be seen
  unsigned age = 0;                           // the order in which all came to work
  bool seen = false;
  bool seenNow = false;
};

}  // namespace qv
