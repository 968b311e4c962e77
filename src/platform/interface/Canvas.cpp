/*
 * Lays out a tree of interface objects, merges their pictures into batches and finds the graphic
 * under a pixel. Each of these tasks starts with Gather, which fills `elements` with the graphics
 * in drawing order and the settings they inherit. ArrangeNow also lets the parts position
 * themselves; GraphicAt reads the list from the back; Prepare compares it with `drawn` and calls
 * Build if they differ. All three overwrite `elements`, so its contents only last until the next
 * of these calls. The batches hold world positions, so moving the canvas also makes a rebuild
 * necessary.
 */
#include "platform/interface/Canvas.h"

#include <algorithm>
#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Material.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Mask.h"
#include "platform/interface/Overlay.h"
#include "platform/interface/Pointers.h"
#include "platform/text/PixelDensity.h"

namespace qv {

namespace {

// How many batches, counted from the last one, are searched for one that a picture can join.
constexpr std::size_t LOOKS_BACK = 24;
// Indices have 16 bits and end at 65535, so a batch has to stay below that.
constexpr std::size_t MAX_VERTICES = 60000;

// Rectangles that only share an edge don't overlap, so neighbours placed side by side don't keep
// each other out of an earlier batch.
bool Overlap(const Rect& a, const Rect& b) {
  vec2 aEnd = a.End(), bEnd = b.End();
  return a.corner.x < bEnd.x && b.corner.x < aEnd.x && a.corner.y < bEnd.y && b.corner.y < aEnd.y;
}

// The far end is computed before the corner moves, because it depends on the old corner.
void Include(Rect& area, const Rect& other) {
  vec2 end = glm::max(area.End(), other.End());
  area.corner = glm::min(area.corner, other.corner);
  area.size = end - area.corner;
}

// Returns the point where a ray meets the plane of a rectangle, in the rectangle's local space. The point is
// at infinity if they are parallel.
vec3 Meet(const Ray& ray, const Transform& place) {
  vec3 from = place.ToLocal(ray.origin), to = place.ToLocal(ray.At(1));
  float depth = to.z - from.z;
  // For example, if z goes from 4 to 2 along one unit of the ray, the factor is -4 / -2 = 2, and
  // the point lies at z = 0.
  return std::abs(depth) < 1e-7f ? vec3(INFINITY) : from + (to - from) * (-from.z / depth);
}

// True if there is no rotation or scale relative to the canvas.
bool IsUpright(const mat4& toCanvas) {
  return glm::distance(vec2(toCanvas[0]), vec2(1, 0)) < 0.001f &&
         glm::distance(vec2(toCanvas[1]), vec2(0, 1)) < 0.001f;
}

}  // namespace

const EnumNames& NamesOf(CanvasScaling) {
  static const EnumNames names{"Expand", "Match"};
  return names;
}

void Canvas::Describe(ClassDescription& is) {
  is.Extends<Renderer>();
  is.Named("Canvas");
  is.Field("camera", &Canvas::camera);
  is.Field("distance", &Canvas::distance);
  is.Field("fillsView", &Canvas::fillsView);
  is.Field("referenceSize", &Canvas::referenceSize);
  is.Field("scaling", &Canvas::scaling);
  is.Field("matchHeight", &Canvas::matchHeight);
}

// ---- Position and size ----

bool Canvas::IsBelowAnother() const {
  return Object().Parent() && Object().Parent()->FindInParents<Canvas>();
}

// A canvas without a camera asks the next canvas above it, which may ask the one above that. The
// main camera is only considered for a canvas that doesn't fill the view.
Camera& Canvas::ViewedBy() const {
  if (camera) return *camera;
  if (IsBelowAnother()) return Object().Parent()->FindInParents<Canvas>()->ViewedBy();
  if (!fillsView)
    if (Camera* main = Camera::Main()) return *main;
  return GetWorld().Get<Overlay>().GetCamera();
}

float Canvas::PixelsPerUnit() const { return qv::PixelsPerUnit(ViewedBy(), Place()); }

// The rectangle has to exist first, because FillView uses it without a check.
void Canvas::WhenEnabled() {
  Object().MakeRect();
  GetWorld().Get<Pointers>();  // creates Pointers, which passes touches to the interface
  ArrangeNow();
}

void Canvas::ArrangeNow() {
  // This comes before Gather, because the parts on the canvas derive their sizes from its
  // rectangle.
  if (!IsBelowAnother() && fillsView) FillView();
  bool isOverlay = !camera && (fillsView || IsBelowAnother());
  viewer = isOverlay ? Ref<Camera>(ViewedBy()) : nullptr;
  elements.clear();
  Gather(Object(), {}, true);
}

void Canvas::FillView() {
  const Camera& view = ViewedBy();
  Rect area = view.PixelArea();
  // Keeps the previous layout if the view has no area. The scale would be 0 otherwise, and is a
  // divisor below.
  if (area.size.x < 1 || area.size.y < 1) return;
  vec2 scales = area.size / glm::max(referenceSize, vec2(1));
  // A view of 1080 x 2400 pixels and a reference size of 540 x 960 give the scales 2 and 2.5.
  // EXPAND takes 2, so the canvas becomes 540 x 1200 units. MATCH blends logarithms, so halfway
  // between 1 and 4 is 2, not 2.5.
  float scale = scaling == CanvasScaling::EXPAND
                    ? std::min(scales.x, scales.y)
                    : std::exp2(glm::mix(std::log2(scales.x), std::log2(scales.y), matchHeight));
  vec2 size = area.size / scale;

  vec3 low = view.ScreenToWorld({area.corner, distance});
  vec3 high = view.ScreenToWorld({area.End(), distance});
  float worldHeight = glm::dot(high - low, view.Place().Up());
  const SceneObject* parent = Object().Parent();
  float parentScale = parent ? std::max(parent->Place().Scale().y, 0.0001f) : 1;
  // The local scale at which size.y units span the height of the view. The parent's scale is
  // divided out, because it is applied on top.
  float unit = worldHeight / size.y / parentScale;

  InterfaceRect& rect = *Object().Rect();
  // Values are only set if they differ, because each change to the transform can cause the
  // geometry to be rebuilt.
  if (rect.SizeDelta() != size) rect.SetSizeDelta(size);
  if (glm::distance(Place().Position(), (low + high) / 2.0f) > 0.0001f)
    Place().SetPosition((low + high) / 2.0f);
  // The absolute value is needed because a quaternion and its negative are the same rotation.
  if (std::abs(glm::dot(Place().Rotation(), view.Place().Rotation())) < 0.9999999f)
    Place().SetRotation(view.Place().Rotation());
  if (std::abs(Place().LocalScale().x - unit) > unit * 0.00001f) Place().SetLocalScale(vec3(unit));
}

Bounds Canvas::WorldBounds() const {
  vec3 corners[4];
  Object().Rect()->WorldCorners(corners);
  Bounds bounds{corners[0], corners[0]};
  for (vec3 corner : corners) bounds.Include(corner);
  return bounds;
}

// ---- Elements ----

void Canvas::Gather(SceneObject& object, InheritedSettings inherited, bool arranges) {
  std::size_t first = elements.size();
  for (std::size_t i = 0; i < object.Components().size(); ++i) {
    Component* component = object.Components()[i];
    if (!component->IsActiveAndEnabled() || component->IsMarkedForDestruction()) continue;
    // Another canvas draws this object and everything below it, so graphics already collected from
    // the object's earlier components are dropped.
    if (component != this && &component->Info() == &InfoOf<Canvas>()) {
      elements.resize(first);
      return;
    }
    auto* part = dynamic_cast<InterfacePart*>(component);
    if (!part) continue;
    // Arranged before the children are visited, so that they see the new size of this rectangle.
    if (arranges) CatchAndLog("arranging", [&] { part->Arrange(); });
    part->Affect(inherited);
    if (auto* graphic = dynamic_cast<Graphic*>(part)) elements.push_back({graphic});
  }
  // Assigned after all components have had their say, so that a group also affects a graphic that
  // precedes it on the same object.
  for (std::size_t i = first; i < elements.size(); ++i) elements[i].inherited = inherited;
  // Each child receives a copy, so siblings can't change each other's settings.
  for (SceneObject* child : object.Children())
    if (child->IsActive()) Gather(*child, inherited, arranges);
}

vec2 Canvas::PointAt(vec2 pixel, const Transform& place) const {
  return Meet(ViewedBy().RayThrough(pixel), place);
}

Graphic* Canvas::GraphicAt(vec2 pixel) {
  elements.clear();
  Gather(Object(), {}, false);
  Ray ray = ViewedBy().RayThrough(pixel);
  Graphic* near = nullptr;  // the first graphic that was missed by less than its touch margin
  for (auto element = elements.rbegin(); element != elements.rend(); ++element) {
    Graphic& graphic = *element->graphic;
    if (!graphic.blocksTouch || !element->inherited.takesTouches || !graphic.Object().Rect()) continue;

    Transform& place = graphic.Place();
    vec3 point = Meet(ray, place);
    const Mask* mask = element->inherited.mask;
    if (mask && !mask->Shows(place.ToWorld(point))) continue;

    Rect area = graphic.Object().Rect()->Local();
    vec2 margin{graphic.touchMargin};
    // A graphic without a touch margin yields to a near miss in front of it. If a button 30 units
    // high has a margin of 7, a tap 5 units below it goes to the button and not to the panel
    // behind.
    if (area.Contains(vec2(point))) return near && graphic.touchMargin <= 0 ? near : &graphic;
    if (!near && Rect{area.corner - margin, area.size + margin * 2.0f}.Contains(vec2(point))) near = &graphic;
  }
  return near;
}

// ---- Drawing ----

void Canvas::Draw(Painter& painter) const {
  // Draw is const, but has to update the cached geometry.
  const_cast<Canvas*>(this)->Prepare(qv::PixelsPerUnit(*painter.camera, Place()));
  const Mask* mask = nullptr;
  // Batches from batchCount on are empty leftovers, kept for their memory.
  for (std::size_t i = 0; i < batchCount; ++i) {
    const Batch& batch = batches[i];
    if (batch.mask != mask) {
      if (mask) mask->TakeOff(painter);
      mask = batch.mask;
      if (mask) mask->PutOn(painter);
    }
    painter.Draw(batch.surface.texture, batch.material, batch.surface.vertices, batch.surface.indices);
  }
  // The last mask must come off too, or it would still be on for whatever is drawn next.
  if (mask) mask->TakeOff(painter);
}

void Canvas::Prepare(float pixelsPerUnit) {
  elements.clear();
  Gather(Object(), {}, false);
  float scale = Place().Scale().y;
  for (Element& element : elements) {
    Transform& place = element.graphic->Place();
    element.pixelsPerUnit = pixelsPerUnit * SteppedScale(scale > 0 ? place.Scale().y / scale : 1);
    // Has to come before Revision, because it may make a new picture and so change the number.
    element.graphic->Picture(element.pixelsPerUnit);
    element.revision = element.graphic->Revision();
    element.version = place.Version();
  }
  if (elements == drawn && drawnVersion == Place().Version()) return;
  drawn = elements;
  drawnVersion = Place().Version();
  Build();
}

void Canvas::Build() {
  for (Batch& batch : batches) {
    batch.surface.vertices.clear();
    batch.surface.indices.clear();
    batch.areas.clear();
  }
  batchCount = 0;
  mat4 fromWorld = glm::inverse(Place().Matrix());
  for (const Element& element : drawn) {
    mat4 toCanvas = fromWorld * element.graphic->Place().Matrix();
    const InheritedSettings& around = element.inherited;
    if (around.size != 1) {
      // Scales around the centre. With the centre at x = 100 and a size of 0.93, a point at 150
      // moves to 146.5.
      vec3 centre = vec3(fromWorld * vec4(around.centre, 1));
      mat4 resized = glm::scale(glm::translate(mat4(1), centre), vec3(around.size));
      toCanvas = glm::translate(resized, -centre) * toCanvas;
    }
    // Prepare has just requested the picture at this density, so this returns the cached one.
    for (const Surface& surface : element.graphic->Picture(element.pixelsPerUnit))
      if (!surface.vertices.empty() && surface.vertices.size() <= MAX_VERTICES)
        Add(element, toCanvas, surface);
  }
}

void Canvas::Add(const Element& element, const mat4& toCanvas, const Surface& surface) {
  placed = surface.vertices;
  for (Vertex& vertex : placed) vertex.position = vec3(toCanvas * vec4(vertex.position, 1));
  if (surface.isSharp && IsUpright(toCanvas)) {
    vec2 corner = Object().Rect()->Local().corner;
    // Moves each group of four vertices as a whole, so that its first vertex lands on a full pixel
    // and its shape is kept. At 2 pixels per unit, an offset of 10.3 is pixel 20.6, which rounds
    // to 21, a shift of 0.2 units.
    for (std::size_t i = 0; i + 3 < placed.size(); i += 4) {
      vec2 pixel = (vec2(placed[i].position) - corner) * element.pixelsPerUnit;
      vec3 shift{(glm::round(pixel) - pixel) / element.pixelsPerUnit, 0};
      for (std::size_t j = i; j < i + 4; ++j) placed[j].position += shift;
    }
  }

  // Build skips empty surfaces, so there is a first vertex.
  Rect area{vec2(placed[0].position), {0, 0}};
  for (const Vertex& vertex : placed) Include(area, {vec2(vertex.position), {0, 0}});
  Surface& target = BatchFor(surface, element, area).surface;
  std::size_t first = target.vertices.size();
  const mat4& toWorld = Place().Matrix();
  for (Vertex& vertex : placed) {
    vertex.position = vec3(toWorld * vec4(vertex.position, 1));
    vertex.color *= element.inherited.tint;
    target.vertices.push_back(vertex);
  }
  // Indices count from the start of the batch: if it already held 8 vertices, index 2 becomes 10.
  for (std::uint16_t index : surface.indices)
    target.indices.push_back(static_cast<std::uint16_t>(first + index));
}

bool Canvas::Batch::Touches(const Rect& area) const {
  return std::any_of(areas.begin(), areas.end(), [&area](const Rect& other) { return Overlap(area, other); });
}

// Returns the earliest batch with the same texture, material and mask that the new picture can join without
// being drawn behind something that it covers. Adds a new batch if there is none.
Canvas::Batch& Canvas::BatchFor(const Surface& surface, const Element& element, const Rect& area) {
  const Material* material = element.graphic->material;
  const Mask* mask = element.inherited.mask;
  Batch* found = nullptr;
  // Goes from the last batch towards earlier ones, and each match replaces the later one found
  // before.
  for (std::size_t i = batchCount; i > 0 && batchCount - i < LOOKS_BACK; --i) {
    Batch& batch = batches[i - 1];
    bool isAlike =
        batch.surface.texture == surface.texture && batch.material == material && batch.mask == mask;
    if (isAlike && batch.surface.vertices.size() + surface.vertices.size() <= MAX_VERTICES) found = &batch;
    // Checked after the match, because the new picture may still join a batch that it touches: it
    // is drawn last there. Going further back would put it behind that batch.
    if (batch.Touches(area)) break;
  }
  if (!found) {
    if (batchCount == batches.size()) batches.emplace_back();
    found = &batches[batchCount++];
    found->surface.texture = surface.texture, found->material = material, found->mask = mask;
  }
  found->areas.push_back(area);
  return *found;
}

}  // namespace qv
