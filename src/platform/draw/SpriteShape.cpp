/*
 * Converts a sprite and its layout into vertices and 16-bit indices. Build clears the old
 * triangles, lets one of the helpers add new ones in local space according to the mode, and
 * finally flips, transforms and colours all vertices at once. The helpers therefore ignore flips,
 * the matrix and the colour.
 */
#include "platform/draw/SpriteShape.h"

#include <algorithm>
#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

namespace {

// Four vertices per tile make at most 16384, which fits the 16-bit indices.
constexpr std::size_t MAX_TILES = 4096;

// Cuts out the part between two fractions of the rectangle. Applied to the area and the uv alike,
// it crops the image without stretching it.
Rect Part(const Rect& whole, vec2 low, vec2 high) {
  return {whole.corner + whole.size * low, whole.size * (high - low)};
}

}  // namespace

const EnumNames& NamesOf(SpriteMode) {
  static const EnumNames names{"Plain", "Sliced", "Tiled", "Filled"};
  return names;
}

const EnumNames& NamesOf(FillMethod) {
  static const EnumNames names{"Horizontal", "Vertical", "Radial"};
  return names;
}

void SpriteLayout::Describe(ClassDescription& is) {
  is.Field("mode", &SpriteLayout::mode);
  is.Field("flipX", &SpriteLayout::flipX);
  is.Field("flipY", &SpriteLayout::flipY);
  is.Field("fillCentre", &SpriteLayout::fillCentre);
  is.Field("fillMethod", &SpriteLayout::fillMethod);
  is.Field("fill", &SpriteLayout::fill);
  is.Field("fillBack", &SpriteLayout::fillBack);
  is.Field("fillStart", &SpriteLayout::fillStart);
  is.Field("borderScale", &SpriteLayout::borderScale);
}

void SpriteShape::Build(const Sprite* sprite, Rect area, const SpriteLayout& layout, const Color& color,
                        const mat4& space) {
  vertices.clear();
  indices.clear();
  Rect uv = sprite ? sprite->uv : Rect{{0, 0}, {1, 1}};
  float fill = std::clamp(layout.fill, 0.0f, 1.0f);

  // Without a border there is nothing to keep unstretched, so a plain quad does. A FILLED sprite
  // with a fill of 1 also ends there.
  if (layout.mode == SpriteMode::SLICED && sprite && sprite->border != vec4(0)) {
    BuildSliced(*sprite, area, layout);
  } else if (layout.mode == SpriteMode::TILED && sprite) {
    BuildTiled(*sprite, area);
  } else if (layout.mode == SpriteMode::FILLED && fill < 1) {
    vec2 low(0), high(1);
    // Only this axis is cropped. A horizontal fill of 0.3 shows x from 0 to 0.3, or from 0.7 to 1
    // with fillBack.
    int axis = layout.fillMethod == FillMethod::VERTICAL ? 1 : 0;
    if (fill <= 0) return;
    if (layout.fillMethod == FillMethod::RADIAL) {
      BuildRadial(area, uv, layout);
    } else {
      (layout.fillBack ? low : high)[axis] = layout.fillBack ? 1 - fill : fill;
      AddQuad(Part(area, low, high), Part(uv, low, high));
    }
  } else {
    AddQuad(area, uv);
  }

  // Flips by mirroring around the centre, which keeps the rectangle in place. This must come
  // before the matrix, while positions are still local. A single flip reverses the winding of the
  // triangles.
  vec2 centre = area.Centre();
  for (Vertex& vertex : vertices) {
    if (layout.flipX) vertex.position.x = 2 * centre.x - vertex.position.x;
    if (layout.flipY) vertex.position.y = 2 * centre.y - vertex.position.y;
    vertex.position = vec3(space * vec4(vertex.position, 1));
    vertex.color = color;
  }
}

void SpriteShape::AddQuad(Rect area, Rect uv) {
  auto first = static_cast<std::uint16_t>(vertices.size());
  vec2 low = area.corner, high = area.End(), uvLow = uv.corner, uvHigh = uv.End();
  vertices.push_back({vec3(low, 0), uvLow});
  vertices.push_back({vec3(low.x, high.y, 0), {uvLow.x, uvHigh.y}});
  vertices.push_back({vec3(high, 0), uvHigh});
  vertices.push_back({vec3(high.x, low.y, 0), {uvHigh.x, uvLow.y}});
  for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<std::uint16_t>(first + corner));
}

void SpriteShape::BuildSliced(const Sprite& sprite, Rect area, const SpriteLayout& layout) {
  vec4 border = sprite.border * layout.borderScale;
  // If the rectangle is too small for the borders on both sides, scale them down by the same factor.
  vec2 both(border.x + border.z, border.y + border.w);
  // Each axis shrinks separately. Borders of 20 + 20 in a width of 30 give 30 / 40 = 0.75, so each
  // becomes 15 and no middle column is left. The tiny minimum avoids dividing by zero if there is
  // no border.
  vec2 shrink = glm::min(vec2(1), area.size / glm::max(both, vec2(1e-6f)));
  vec2 places[4] = {area.corner, area.corner + vec2(border.x, border.y) * shrink,
                    area.End() - vec2(border.z, border.w) * shrink, area.End()};
  // Converts world units to uv. The uv borders use the sprite's own border, without borderScale or
  // shrink, so a scaled border still shows the same part of the image.
  vec2 scale = sprite.uv.size / glm::max(sprite.size, vec2(1e-6f));
  vec2 uvs[4] = {sprite.uv.corner, sprite.uv.corner + vec2(sprite.border.x, sprite.border.y) * scale,
                 sprite.uv.End() - vec2(sprite.border.z, sprite.border.w) * scale, sprite.uv.End()};
  for (int y = 0; y < 3; ++y)
    for (int x = 0; x < 3; ++x) {
      if (x == 1 && y == 1 && !layout.fillCentre) continue;
      vec2 low(places[x].x, places[y].y), high(places[x + 1].x, places[y + 1].y);
      // Skips empty cells, such as those of a side without a border.
      if (high.x <= low.x || high.y <= low.y) continue;
      vec2 uvLow(uvs[x].x, uvs[y].y), uvHigh(uvs[x + 1].x, uvs[y + 1].y);
      AddQuad({low, high - low}, {uvLow, uvHigh - uvLow});
    }
}

void SpriteShape::BuildTiled(const Sprite& sprite, Rect area) {
  if (sprite.size.x <= 0 || sprite.size.y <= 0) return;
  // May be fractional: 2.5 means two whole tiles and half a tile, counted from the lower left.
  vec2 count = area.size / sprite.size;
  // With so many tiles, each would be too small to see, so stretch a single one.
  if (std::ceil(count.x) * std::ceil(count.y) > MAX_TILES) return AddQuad(area, sprite.uv);
  // The small tolerance prevents an extra sliver of a tile when rounding makes the count slightly
  // more than a whole number.
  for (float y = 0; y < count.y - 1e-4f; ++y)
    for (float x = 0; x < count.x - 1e-4f; ++x) {
      // Crops the last tile in a row or column, in both size and uv. With a count of 2.5, the tile
      // at x = 2 shows 0.5 of its width.
      vec2 shown = glm::min(vec2(1), count - vec2(x, y));
      AddQuad({area.corner + vec2(x, y) * sprite.size, sprite.size * shown},
              {sprite.uv.corner, sprite.uv.size * shown});
    }
}

void SpriteShape::BuildRadial(Rect area, Rect uv, const SpriteLayout& layout) {
  // A triangle fan from the centre to the rectangle's edge, with a vertex at each of its corners.
  float turn = layout.fillBack ? -1.0f : 1.0f;
  float begin = glm::radians(layout.fillStart), swept = glm::two_pi<float>() * layout.fill;
  // Finds where a ray from the centre leaves the rectangle, in fractions of its size. Angle 0
  // points up, and dividing by the longer component reaches the edge: 45 degrees gives (1, 1), 90
  // degrees gives (1, 0.5).
  auto edge = [&](float angle) {
    vec2 direction(std::sin(angle), std::cos(angle));
    return direction * 0.5f / std::max(std::abs(direction.x), std::abs(direction.y)) + 0.5f;
  };
  auto add = [&](vec2 place) {
    vertices.push_back({vec3(area.corner + area.size * place, 0), uv.corner + uv.size * place});
  };
  // The centre must be vertex 0, because every triangle of the fan starts there. This relies on
  // Build having cleared the vertices.
  add(vec2(0.5f));
  add(edge(begin));
  // Below, next is the angle from the start to the next corner, measured in the direction of the
  // turn. Starting at 0 degrees it is 45; starting at 45, on a corner, it is 90, so that corner
  // isn't added twice.
  const float eighth = glm::quarter_pi<float>(), quarter = glm::half_pi<float>();
  // The corners are at odd eighths of a full turn.
  float next = (std::floor((begin * turn - eighth) / quarter + 1e-4f) + 1) * quarter + eighth - begin * turn;
  for (; next < swept; next += quarter) add(edge(begin + next * turn));
  add(edge(begin + swept * turn));
  // A quarter from the top has the centre, the start, one corner and the end: four vertices, two
  // triangles.
  for (std::size_t i = 2; i < vertices.size(); ++i)
    for (std::size_t corner : {std::size_t(0), i - 1, i})
      indices.push_back(static_cast<std::uint16_t>(corner));
}

}  // namespace qv
