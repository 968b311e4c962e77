/*
 * Collects the triangles that a camera draws, joins them into batches and passes those to the
 * graphics card. Begin resets the current view; Draw then converts its vertices into `scratch`,
 * clips them and appends them through Add to a batch that BatchFor chooses. Finish closes the
 * view: inside a frame it is kept until EndFrame has worked out what is hidden, outside a frame it
 * is sent at once. Buffers pass from view to view, so their old contents have to be reset before
 * use.
 */
#include "platform/draw/BatchPainter.h"

#include <algorithm>
#include <stdexcept>

#include "platform/base/Log.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Material.h"
#include "platform/draw/Texture.h"
#include "platform/screen/Screen.h"

namespace qv {

namespace {

constexpr std::size_t MAX_VERTICES = 65536;
constexpr std::size_t FURTHEST_LOOK_BACK = 24;

// Red goes into the lowest byte and alpha into the highest. Adding 0.5 before the cast rounds to
// the nearest step: 0.5 * 255 + 0.5 gives 128. Without the clamp, a channel above 1 would spill
// into the bits of the next one.
std::uint32_t Pack(const vec4& color) {
  vec4 scaled = glm::clamp(color, 0.0f, 1.0f) * 255.0f + 0.5f;
  return static_cast<std::uint32_t>(scaled.r) | static_cast<std::uint32_t>(scaled.g) << 8 |
         static_cast<std::uint32_t>(scaled.b) << 16 | static_cast<std::uint32_t>(scaled.a) << 24;
}

vec4 Unpack(std::uint32_t color) {
  return vec4(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24) / 255.0f;
}

}  // namespace

// Leaves out z and doesn't divide by w, so the result also holds for vertices behind the camera,
// where a division would flip the signs.
float BatchPainter::Distance(const vec3& side, const CardVertex& vertex) {
  return glm::dot(side, vec3(vertex.place.x, vertex.place.y, vertex.place.w));
}

void BatchPainter::BeginFrame() {
  counts = {};
  fingerprint = 0;
  isInFrame = true;
}

void BatchPainter::EndFrame() {
  // Goes from the last view to the first, because hiding a view also hides the textures shown in
  // it. If view 0 draws a texture for view 1, and the target of view 1 is hidden in view 2, view 1
  // must be marked before view 0 is tested.
  for (std::size_t i = keptCount; i-- > 0;)
    if (const Texture* target = kept[i].camera->target; target && IsCompletelyHidden(*target, i + 1))
      kept[i].HideAll();
  for (const View& each : std::span(kept).first(keptCount)) Send(each);
  keptCount = 0;
  isInFrame = false;
}

void BatchPainter::FreeMemory() {
  view = {};
  // This doesn't reset keptCount, which must already be 0, as EndFrame leaves it. Otherwise
  // EndFrame would read views that are gone.
  kept.clear();
}

// A picture that no later view of this frame shows doesn't count as hidden, so its contents are
// still drawn. One batch at or after its view's firstSeenBatch is enough to return false.
bool BatchPainter::IsCompletelyHidden(const Texture& picture, std::size_t first) const {
  const auto shows = [&picture](const Batch& batch) {
    const auto isOnIt = [&picture](const Material::Property& property) {
      return property.texture == &picture;
    };
    return batch.texture == &picture ||
           (batch.material && std::ranges::any_of(batch.material->Properties(), isOnIt));
  };
  bool isShown = false;
  for (const View& later : std::span(kept).first(keptCount).subspan(first))
    for (std::size_t i = 0; i < later.batchCount; ++i) {
      if (!shows(later.batches[i])) continue;
      if (i >= later.firstSeenBatch) return false;
      isShown = true;
    }
  return isShown;
}

void BatchPainter::Begin(const Camera& seenFrom, const mat4& matrix) {
  camera = &seenFrom;
  viewProjection = matrix;
  view.camera = camera;
  view.vertices.clear();
  // The old batches stay in the vector with the memory of their indices. BatchFor overwrites them
  // one by one as batchCount grows.
  view.batchCount = view.firstSeenBatch = view.firstSeenVertex = 0;
  firstVertex = 0;
  clipSides.clear();
  clipStarts.clear();
}

// ---- Collecting ----

void BatchPainter::Draw(const Texture* texture, const Material* material, std::span<const Vertex> given,
                        std::span<const std::uint16_t> indices) {
  if (indices.empty() || given.empty()) return;
  static const Material PLAIN;
  const Material& chosen = material ? *material : PLAIN;
  Batch kind = KindOf(texture, chosen);
  Place(given, chosen.GetLook(), kind);
  if (chosen.GetLook().angle != 0 && scratch.size() == 4) Turn(chosen.GetLook().angle);

  // Rectangles have four vertices and six indices each, so 8 vertices must come with exactly 12
  // indices. CutToView then checks the positions, and the loop stops at the first group that isn't
  // an axis-aligned rectangle.
  kind.hasOtherShapes = scratch.size() % 4 != 0 || indices.size() != scratch.size() / 4 * 6;
  for (std::size_t i = 0; i < scratch.size() && !kind.hasOtherShapes; i += 4)
    kind.hasOtherShapes = !CutToView(std::span(scratch).subspan(i).first<4>());

  bool allInside = true;
  for (const vec3& side : clipSides) {
    bool anyInside = false;
    for (const CardVertex& vertex : scratch) {
      bool inside = Distance(side, vertex) >= 0;
      anyInside |= inside;
      allInside &= inside;
    }
    // If all vertices are outside the same side, no triangle between them can reach inside.
    // Vertices that are outside different sides prove nothing, so those draws go on to AddClipped.
    if (!anyInside) return;
  }
  // This must happen before Add, so that the new vertices land behind the hidden ones and stay
  // visible. It is skipped while a clip area is active, because then the rectangle may be cut
  // down.
  if (clipSides.empty() && FillsView(kind)) {
    view.HideAll();
    const bool fillsTarget = camera->PixelArea().size == camera->TargetSize();
    for (View& earlier : std::span(kept).first(keptCount))
      if (fillsTarget && earlier.camera->target == camera->target) earlier.HideAll();
  }
  // Clipping can turn rectangles into other polygons.
  kind.hasOtherShapes |= !allInside;
  if (allInside)
    Add(kind, scratch, indices);
  else
    AddClipped(kind, indices);
}

void BatchPainter::View::HideAll() {
  firstSeenBatch = batchCount;
  firstSeenVertex = vertices.size();
}

// True if the vertices in `scratch` are an opaque rectangle that covers the whole view. Each corner of the
// view then has a vertex at or beyond it.
bool BatchPainter::FillsView(const Batch& kind) const {
  // While `loadsInBackground` is held, textures that haven't been loaded are left out and cover nothing.
  if (kind.blends || scratch.size() != 4 || Texture::loadsInBackground.IsHeld()) return false;
  constexpr float EDGE = 0.9999f;
  unsigned corners = 0;
  for (const CardVertex& vertex : scratch) {
    const vec4& place = vertex.place;
    // Comparing with w avoids a division and rejects vertices behind the camera. EDGE allows for
    // rounding in corners that should lie exactly on the border.
    if (std::min(std::abs(place.x), std::abs(place.y)) < place.w * EDGE || place.w <= 0) return false;
    // Each quadrant has its own bit: right and below the centre gives 2 * 1 + 0, so bit 2. All
    // four bits are set only if the four vertices are in four different quadrants.
    corners |= 1u << (2 * (place.x > 0) + (place.y > 0));
  }
  return corners == 0b1111;
}

Batch BatchPainter::KindOf(const Texture* texture, const Material& material) {
  const Material::Look& look = material.GetLook();
  Batch kind;
  kind.texture = texture ? texture : look.texture;
  kind.shader = &material.GetShader();
  // The material stays null for shaders without properties, so code that reads it from a batch has
  // to check for null.
  if (kind.shader->hasProperties) kind.material = &material;
  bool isDefault = kind.shader == &Shader::Default();
  if (look.flash > 0 || look.grey > 0)
    kind.form = Shader::Form::EFFECTS;
  else if (!kind.texture && isDefault)
    kind.form = Shader::Form::SOLID;
  // This is only the first answer: Place also turns blending on when a colour is translucent, even
  // for a solid look. Without a texture, a look that isn't solid always blends.
  kind.blends = !look.isSolid && (!isDefault || !kind.texture || !kind.texture->IsOpaque() || look.glow > 0);
  // The offset can move texture coordinates beyond the range from 0 to 1.
  if (look.offset != vec2(0) && kind.texture) kind.texture->SetRepeating(true);
  return kind;
}

void BatchPainter::Place(std::span<const Vertex> given, const Material::Look& look, Batch& kind) {
  Color lastColor;
  std::uint32_t color = 0, effect = 0;
  auto mix = [&](const Color& own) {
    lastColor = own;
    vec4 full = glm::clamp(own * look.color, 0.0f, 1.0f);
    // The colour is multiplied by its alpha here, while glow lowers only the stored alpha.
    // Half-transparent white with a glow of 1 and no flash is packed as 128, 128, 128 with alpha
    // 0.
    color = Pack(vec4(vec3(full) * full.a * (1 - look.flash), full.a * (1 - look.glow)));
    if (kind.form == Shader::Form::EFFECTS)
      effect = Pack(vec4(vec3(look.flashColor) * full.a * look.flash, look.grey));
    // ~0u is opaque white, which leaves the texture as it is. Any other colour needs the tinted
    // form.
    if (kind.form == Shader::Form::PLAIN && color != ~0u) kind.form = Shader::Form::TINTED;
    kind.blends |= full.a < 1;
  };
  // Converts the first colour before the loop. Otherwise a first vertex that happened to equal the
  // initial lastColor would keep a packed colour of 0. Draw has already ruled out an empty span.
  mix(given.front().color);

  scratch.resize(given.size());
  for (std::size_t i = 0; i < given.size(); ++i) {
    const Vertex& vertex = given[i];
    // Consecutive vertices usually have the same colour, so only convert it when it changes.
    if (vertex.color != lastColor) mix(vertex.color);
    scratch[i] = {viewProjection * vec4(vertex.position, 1), vertex.uv + look.offset, color, effect};
  }
}

// Rotates a rectangle clockwise about its centre, within its own plane.
void BatchPainter::Turn(float angle) {
  // Relies on the corner order of the rectangle: corner 1 is above corner 0, and corner 3 is to
  // its right. The halves are taken in clip space, so they include the change in w.
  vec4 up = (scratch[1].place - scratch[0].place) * 0.5f,
       right = (scratch[3].place - scratch[0].place) * 0.5f;
  vec4 centre = (scratch[0].place + scratch[2].place) * 0.5f;
  float c = std::cos(angle), s = std::sin(angle);
  static constexpr vec2 CORNERS[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
  for (std::size_t i = 0; i < 4; ++i) {
    vec2 corner = CORNERS[i];
    scratch[i].place = centre + right * (c * corner.x + s * corner.y) + up * (c * corner.y - s * corner.x);
  }
}

// Only positions and texture coordinates are adjusted, so all four corners must share one colour,
// one effect and one positive w. With equal w, texture coordinates change evenly along each side.
bool BatchPainter::CutToView(std::span<CardVertex, 4> rectangle) {
  const CardVertex& first = rectangle[0];
  const float end = first.place.w;
  for (const CardVertex& corner : rectangle)
    if (corner.place.w != end || end <= 0 || corner.color != first.color || corner.effect != first.effect)
      return false;
  // The indices of each side's two corners: first the two sides along x, then the two along y.
  constexpr int SIDES[2][2][2] = {{{0, 3}, {1, 2}}, {{0, 1}, {3, 2}}};
  for (int axis : {0, 1})
    for (int i : {0, 1})
      if (rectangle[SIDES[axis][0][i]].place[axis] != rectangle[SIDES[axis][1][i]].place[axis]) return false;

  for (int axis : {0, 1})
    for (const auto& [from, to] : SIDES[axis]) {
      // These are copies, because the loop below overwrites the corners while it still needs both
      // original ends.
      const CardVertex start = rectangle[from], stop = rectangle[to];
      const float length = stop.place[axis] - start.place[axis];
      for (int corner : {from, to}) {
        float& place = rectangle[corner].place[axis];
        if (std::abs(place) <= end) continue;
        place = std::clamp(place, -end, end);
        // With w = 1, a side from x = -3 to x = 1 is cut at -1. The fraction is (-1 + 3) / 4 =
        // 0.5, so the corner gets the texture coordinates from the middle of the side.
        const float fraction = length != 0 ? (place - start.place[axis]) / length : 0;
        rectangle[corner].uv = start.uv + (stop.uv - start.uv) * fraction;
      }
    }
  return true;
}

// Cuts each triangle by one side after another, and the output of one cut is the input of the
// next. The polygon stays convex throughout, which the fan at the end depends on.
void BatchPainter::AddClipped(const Batch& kind, std::span<const std::uint16_t> indices) {
  clippedVertices.clear();
  clippedIndices.clear();
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    polygon = {scratch[indices[i]], scratch[indices[i + 1]], scratch[indices[i + 2]]};
    for (const vec3& side : clipSides) {
      cut.clear();
      for (std::size_t k = 0; k < polygon.size(); ++k) {
        const CardVertex &from = polygon[k], &to = polygon[(k + 1) % polygon.size()];
        float a = Distance(side, from), b = Distance(side, to);
        if (a >= 0) cut.push_back(from);
        if ((a >= 0) == (b >= 0)) continue;
        // The distances have different signs here, so a - b can't be zero. With a = 3 and b = -1,
        // the edge crosses the side at 0.75 of its length.
        float fraction = a / (a - b);
        cut.push_back({glm::mix(from.place, to.place, fraction), glm::mix(from.uv, to.uv, fraction),
                       Pack(glm::mix(Unpack(from.color), Unpack(to.color), fraction)),
                       Pack(glm::mix(Unpack(from.effect), Unpack(to.effect), fraction))});
      }
      std::swap(polygon, cut);
      if (polygon.empty()) break;
    }
    if (polygon.size() < 3) continue;
    // Passes on what has been collected before the 16-bit indices run out.
    if (clippedVertices.size() + polygon.size() > MAX_VERTICES) {
      Add(kind, clippedVertices, clippedIndices);
      clippedVertices.clear();
      clippedIndices.clear();
    }
    auto first = static_cast<std::uint16_t>(clippedVertices.size());
    clippedVertices.insert(clippedVertices.end(), polygon.begin(), polygon.end());
    // Splits the polygon into a fan around its first vertex: five vertices give the triangles 0 1
    // 2, 0 2 3 and 0 3 4.
    for (std::size_t k = 2; k < polygon.size(); ++k)
      for (std::size_t corner : {std::size_t(0), k - 1, k})
        clippedIndices.push_back(static_cast<std::uint16_t>(first + corner));
  }
  if (!clippedIndices.empty()) Add(kind, clippedVertices, clippedIndices);
}

void BatchPainter::Add(const Batch& kind, std::span<const CardVertex> added,
                       std::span<const std::uint16_t> indices) {
  // Starts a new base when the indices would no longer fit: with 65530 vertices since the last
  // base, 6 more still fit but 7 don't. This must come before BatchFor, which stores the base in
  // the batch. A single call may add at most MAX_VERTICES.
  if (view.vertices.size() - firstVertex + added.size() > MAX_VERTICES) firstVertex = view.vertices.size();
  Batch& batch = BatchFor(kind, CellsOf(added));
  auto offset = static_cast<std::uint16_t>(view.vertices.size() - firstVertex);
  view.vertices.insert(view.vertices.end(), added.begin(), added.end());
  std::size_t place = batch.indices.size();
  batch.indices.resize(place + indices.size());
  for (std::uint16_t index : indices) batch.indices[place++] = static_cast<std::uint16_t>(index + offset);
}

// Returns the grid cells touched by the bounding box of the vertices. The box can be larger than
// the shape, which may prevent a join but never allows a wrong one.
Batch::Cells BatchPainter::CellsOf(std::span<const CardVertex> drawn) {
  vec2 low(1e9f), high(-1e9f);
  for (const CardVertex& vertex : drawn) {
    // Too close to the camera plane to divide by w, so assume that it covers everything.
    if (vertex.place.w <= 1e-4f) return Batch::Cells().set();
    vec2 place = vec2(vertex.place) / vertex.place.w;
    low = glm::min(low, place);
    high = glm::max(high, place);
  }
  Batch::Cells cells;
  auto cell = [](float place) {
    return std::clamp(static_cast<int>((place + 1) * 0.5f * Batch::CELLS), 0, Batch::CELLS - 1);
  };
  // Something entirely outside the view touches no cells and so doesn't stop later draws from
  // joining earlier batches.
  if (high.x < -1 || high.y < -1 || low.x > 1 || low.y > 1) return cells;
  low = glm::max(low, vec2(-1));
  high = glm::min(high, vec2(1));
  int left = cell(low.x), right = cell(high.x);
  for (int y = cell(low.y), top = cell(high.y); y <= top; ++y)
    for (int x = left; x <= right; ++x) cells.set(static_cast<std::size_t>(y * Batch::CELLS + x));
  return cells;
}

// Looks back from the newest batch for one that can take the triangles, but not past
// firstSeenBatch, where they would be hidden. The returned reference is valid only until
// `view.batches` grows again.
Batch& BatchPainter::BatchFor(const Batch& kind, const Batch::Cells& cells) {
  Batch wanted = kind;
  wanted.firstVertex = firstVertex;
  for (std::size_t back = 0; back < std::min(view.batchCount - view.firstSeenBatch, FURTHEST_LOOK_BACK);
       ++back) {
    Batch& batch = view.batches[view.batchCount - 1 - back];
    if (batch.Takes(wanted)) {
      batch.cells |= cells;
      // The joined batch needs a form that can draw everything in it, so this relies on the forms
      // being declared in ascending order of what they can do.
      batch.form = std::max(batch.form, kind.form);
      batch.blends |= kind.blends;
      batch.hasOtherShapes |= kind.hasOtherShapes;
      return batch;
    }
    // Joining a batch further back would draw the new triangles underneath this one. If a picture,
    // a label and a second picture follow each other, the second joins the first only if it shares
    // no cell with the label.
    if ((batch.cells & cells).any()) break;
  }
  if (view.batchCount == view.batches.size()) view.batches.emplace_back();
  Batch& batch = view.batches[view.batchCount++];
  // Rescues the memory of the old indices, because assigning `wanted` replaces the whole batch.
  std::vector<std::uint16_t> memory = std::move(batch.indices);
  memory.clear();
  batch = wanted;
  batch.indices = std::move(memory);
  batch.cells = cells;
  return batch;
}

// ---- Clip areas ----

void BatchPainter::PushClip(const mat4& space, Rect area) {
  // Nested areas add their sides to the same list, so a point has to be inside all of them. The
  // start index tells PopClip where to cut the list.
  clipStarts.push_back(clipSides.size());
  mat4 toScreen = viewProjection * space;
  auto onScreen = [&](vec2 place) {
    vec4 point = toScreen * vec4(place, 0, 1);
    return vec3(point.x, point.y, point.w);
  };
  vec2 low = area.corner, high = area.End();
  vec3 corners[] = {onScreen(low), onScreen({low.x, high.y}), onScreen(high), onScreen({high.x, low.y})};
  vec3 centre = onScreen(area.Centre());
  for (int i = 0; i < 4; ++i) {
    // The cross product is a plane through both corners. With w = 1, the corners (0,0) and (0,1)
    // give (-1,0,0). A centre at x = 0.5 gives -0.5, so the sign is flipped and the distance
    // becomes x.
    vec3 side = glm::cross(corners[i], corners[(i + 1) % 4]);
    float inside = glm::dot(side, centre);
    // Nothing is visible through a zero-width clip area.
    if (std::abs(inside) < 1e-12f) side = vec3(0, 0, -1);
    clipSides.push_back(inside < 0 ? -side : side);
  }
}

void BatchPainter::PopClip() {
  if (clipStarts.empty()) throw std::logic_error("PopClip without PushClip");
  clipSides.resize(clipStarts.back());
  clipStarts.pop_back();
}

// ---- Sending ----

void BatchPainter::Finish() {
  // These counts include batches that turn out to be hidden, because EndFrame decides that later.
  for (std::size_t i = 0; i < view.batchCount; ++i)
    counts.triangles += static_cast<int>(view.batches[i].indices.size() / 3);
  counts.calls += static_cast<int>(view.batchCount);
  counts.vertices += static_cast<int>(view.vertices.size());
  if (isInFrame) {
    if (keptCount == kept.size()) kept.emplace_back();
    // `view` receives the buffers of an older view in exchange, and Begin resets them. Only a
    // pointer to the camera is kept, so the camera must exist until EndFrame.
    std::swap(kept[keptCount++], view);
  } else {
    Send(view);
  }
  camera = nullptr;
}

void BatchPainter::Send(const View& sent) {
  if (!Screen::Main().IsOpen()) return;
  card.Draw(*sent.camera, sent.vertices, std::span(sent.batches).first(sent.batchCount), sent.firstSeenBatch);
  AddToFingerprint(sent);
}

void BatchPainter::AddToFingerprint(const View& sent) {
  const auto add = [this](const auto* values, std::size_t count = 1) {
    // Hashes the bytes as they lie in memory, so a type with padding could give different results
    // for equal values.
    const std::string_view bytes(reinterpret_cast<const char*>(values), count * sizeof(*values));
    // The multiplication makes the order count: 5 then 7 gives 162, but 7 then 5 gives 222.
    fingerprint = fingerprint * 31 + std::hash<std::string_view>()(bytes);
  };
  add(sent.vertices.data() + sent.firstSeenVertex, sent.vertices.size() - sent.firstSeenVertex);
  add(&sent.camera->clearColor);
  for (const Batch& batch : std::span(sent.batches).first(sent.batchCount).subspan(sent.firstSeenBatch)) {
    // This adds the address of the texture, not its pixels.
    add(&batch.texture);
    if (!batch.material) continue;
    for (const Material::Property& property : batch.material->Properties()) {
      add(&property.value);
      add(&property.offset);
    }
  }
}

}  // namespace qv
