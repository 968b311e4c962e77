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

// A component that draws something. Renderers are drawn in the order of their sorting layer, then of `order`,
// then of their distance from the camera, the nearest last. The object's render layer determines which
// cameras draw it.
class Renderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  SortingLayer sortingLayer = 0;
  int order = 0;
  MaterialLink material;  // null for the default one
  bool visible = true;
  // If set, only this camera draws the renderer, whatever its layer. Otherwise, all cameras that draw its
  // layer do.
  Ref<Camera> viewer;

  // Returns the bounding box in world space. A camera that doesn't see the box skips the renderer.
  virtual Bounds WorldBounds() const = 0;

  // Passes the renderer's triangles to the painter.
  virtual void Draw(Painter& painter) const = 0;

  // ---- Sorting layers by name ----

  void SetSortingLayer(std::string_view name);
  const std::string& SortingLayerName() const;

  // ---- Materials ----

  // Most renderers only have the material above. A mesh with several parts has more.
  virtual int MaterialCount() const { return 1; }
  virtual MaterialLink MaterialAt(int place) const { return place == 0 ? material : MaterialLink(); }
  virtual void SetMaterialAt(int place, MaterialLink chosen);

  // Returns this renderer's own copy of the material, which is created on the first call. Changing it doesn't
  // affect other renderers.
  Material& OwnMaterial(int place = 0);

  // True while some camera sees this renderer.
  bool IsSeen() const { return seen; }

 protected:
  void ActivationChanged() override;

 private:
  friend class Drawing;
  std::vector<const Material*> ownMaterials;  // the copies made by OwnMaterial
  int drawingPlace = -1;                      // index in Drawing's list of renderers, or -1
  unsigned age = 0;                           // order in which the renderers became active
  bool seen = false;
  bool seenNow = false;
};

}  // namespace qv
