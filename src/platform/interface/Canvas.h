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

// How a canvas is scaled. With EXPAND, its reference size always fits into the screen. MATCH follows the
// screen's width, its height, or something in between.
enum class CanvasScaling { EXPAND, MATCH };
const EnumNames& NamesOf(CanvasScaling);

// The root of a part of the interface. It fills its camera's view, regardless of the window's aspect ratio,
// and draws all graphics below it in the order of the tree, with few draw calls. The geometry is rebuilt only
// when something has changed.
//
// A canvas that has no camera is drawn over everything else, unless it is positioned in the world. A canvas
// below another one shares its space, but is sorted by its own layer and order.
class Canvas : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<Camera> camera;            // the camera whose view it fills
  float distance = 10;           // from the camera, in world units
  bool fillsView = true;         // false for a canvas that is positioned in the world like any other object
  vec2 referenceSize{540, 960};  // the size for which it was designed, in units
  CanvasScaling scaling = CanvasScaling::EXPAND;
  float matchHeight = 0;  // for MATCH: 0 follows the width, 1 the height

  // Returns the camera that draws the canvas. Canvases that fill the view but have no camera of their own
  // share one; see Overlay.
  Camera& ViewedBy() const;

  // Returns how many pixels of the screen one unit covers.
  float PixelsPerUnit() const;

  // Converts a pixel of the screen to an object's local space.
  vec2 PointAt(vec2 pixel, const Transform& place) const;

  // Moves the canvas in front of its camera and updates the layout of everything on it. Normally this happens
  // once a frame, before drawing.
  void ArrangeNow();

  // Returns the frontmost graphic under this pixel that takes touches, or null.
  Graphic* GraphicAt(vec2 pixel);

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

  void WhenEnabled() override;
  void EachLateFrame() override { ArrangeNow(); }

 private:
  // A graphic in the state in which it was last drawn.
  struct Element {
    Graphic* graphic = nullptr;
    InheritedSettings inherited;
    unsigned version = 0;   // the version of its transform
    unsigned revision = 0;  // the revision of its picture
    float pixelsPerUnit = 0;

    bool operator==(const Element&) const = default;
  };

  // Everything that is drawn in one call.
  struct Batch {
    Surface surface;
    const Material* material = nullptr;
    const Mask* mask = nullptr;
    std::vector<Rect> areas;  // what each picture in it covers, in canvas units
    bool Touches(const Rect& area) const;
  };

  bool IsBelowAnother() const;
  void FillView();
  void Gather(SceneObject& object, InheritedSettings inherited, bool arranges);
  void Prepare(float pixelsPerUnit);
  void Build();
  void Add(const Element& element, const mat4& toCanvas, const Surface& surface);
  Batch& BatchFor(const Surface& surface, const Element& element, const Rect& area);

  std::vector<Element> elements;
  std::vector<Element> drawn;
  std::vector<Batch> batches;
  std::vector<Vertex> placed;  // kept to reuse its memory
  std::size_t batchCount = 0;
  unsigned drawnVersion = 0;
};

}  // namespace qv
