#pragma once

#include <cstdint>
#include <vector>

#include "platform/draw/Renderer.h"
#include "platform/draw/Surface.h"
#include "platform/interface/InterfacePart.h"

namespace qv {

class Camera;
class EnumNames;
class Graphic;

// How a canvas gets its units: so that its reference size always fits into the screen, or by the screen's
// width, its height, or something between.
enum class CanvasScaling { EXPAND, MATCH };
const EnumNames& NamesOf(CanvasScaling);

// The root of a piece of interface. It fills the view of its camera, whatever the shape of the window, and
// draws all graphics below it in the order of the tree, gathered into few draw calls. While nothing changes,
// nothing is built anew.
//
// A canvas without a camera lies over everything else. One below another canvas shares its space and is drawn
// by its own order.
class Canvas : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<Camera> camera;            // whose view it fills
  float distance = 10;           // from the camera, in world units
  bool fillsView = true;         // false for a canvas that stands in the world like any other object
  vec2 referenceSize{540, 960};  // the size for which it was drawn up, in units
  CanvasScaling scaling = CanvasScaling::EXPAND;
  float matchHeight = 0;  // for MATCH: 0 by the width, 1 by the height

  // The camera that draws it. Overlays share one that shows nothing else.
  Camera& ViewedBy() const;

  // How many pixels of the screen lie in one unit.
  float PixelsPerUnit() const;

  // Where the finger points in an object's own space.
  vec2 PointAt(vec2 pixel, const Transform& place) const;

  // Puts everything in place now: the canvas before its camera, and what is laid out below it. Otherwise this
  // happens once a frame, before drawing.
  void ArrangeNow();

  // The front-most graphic under this pixel that takes touches, or null.
  Graphic* GraphicAt(vec2 pixel);

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

  void WhenEnabled() override;
  void EachLateFrame() override { ArrangeNow(); }

 private:
  // A graphic as it was last drawn.
  struct Element {
    Graphic* graphic = nullptr;
    Surroundings surroundings;
    unsigned version = 0;   // of its place
    unsigned revision = 0;  // of its picture
    float pixelsPerUnit = 0;

    bool operator==(const Element&) const = default;
  };

  // What goes out in one call.
  struct Batch {
    Surface surface;
    const Material* material = nullptr;
    const Mask* mask = nullptr;
    std::vector<Rect> areas;  // what each picture in it covers, in units of the canvas
    bool Touches(const Rect& area) const;
  };

  bool IsBelowAnother() const;
  void FillView();
  void Gather(SceneObject& object, Surroundings surroundings, bool arranges);
  void Prepare(float pixelsPerUnit);
  void Build();
  void Add(const Element& element, const mat4& toCanvas, const Surface& surface);
  Batch& BatchFor(const Surface& surface, const Element& element, const Rect& area);

  std::vector<Element> elements;
  std::vector<Element> drawn;
  std::vector<Batch> batches;
  std::vector<Vertex> placed;  // kept to save its memory
  std::size_t batchCount = 0;
  unsigned drawnVersion = 0;
};

}  // namespace qv
