/*
 * Draws a text in the world and keeps its results on two levels: the layout, redone when the look
 * or the space changes, and the rendered pictures, redone when the pixel density, the colour or
 * the font's generation changes. Fields can be set freely, because Layout() compares them with its
 * last copy at each call. WorldBounds() and Draw() both reach it through LocalArea(), so whichever
 * comes first refreshes the layout.
 */
#include "platform/text/TextRenderer.h"

#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/text/DescribeTextLook.h"
#include "platform/text/Font.h"
#include "platform/text/PixelDensity.h"

namespace qv {

void TextRenderer::Describe(ClassDescription& is) {
  is.Extends<Renderer>();
  is.Named("TextRenderer");
  DescribeTextLook<TextRenderer>(is);
  is.Field("color", &TextRenderer::color);
  is.Field("space", &TextRenderer::space);
  is.Method("SetText", &TextRenderer::SetText);
  is.Method("SetAlpha", &TextRenderer::SetAlpha);
}

const TextLayout& TextRenderer::Layout() const {
  const TextLook& look = *this;
  if (space != setSpace || !(look == set)) {
    layout = TextLayout(look, {space.x > 0 ? space.x : INFINITY, space.y > 0 ? space.y : INFINITY});
    set = look, setSpace = space;
    // Zero never equals the density in Draw(), so the pictures are rendered again.
    drawnPixels = 0;
  }
  return layout;
}

Rect TextRenderer::LocalArea() const {
  vec2 area = Layout().Size();
  if (space.x > 0) area.x = space.x;
  if (space.y > 0) area.y = space.y;
  // If no space is set, the text is aligned relative to the object's position.
  vec2 fraction = FractionOf(align);
  vec2 pivot{space.x > 0 ? 0.5f : fraction.x, space.y > 0 ? 0.5f : fraction.y};
  return {-pivot * area, area};
}

Bounds TextRenderer::WorldBounds() const {
  Rect area = LocalArea();
  vec2 end = area.End();
  vec3 corner = Place().ToWorld({area.corner, 0});
  Bounds bounds{corner, corner};
  for (vec2 other : {end, vec2(area.corner.x, end.y), vec2(end.x, area.corner.y)})
    bounds.Include(Place().ToWorld({other, 0}));
  return bounds;
}

void TextRenderer::Draw(Painter& painter) const {
  if (color.a <= 0 || text.empty()) return;
  // If the text grows or comes closer, it is only rendered again in steps. Each step is sharp enough until
  // the next.
  float exact = PixelsPerUnit(*painter.camera, Place());
  if (!(exact > 0)) return;
  // Steps are quarter powers of two: 100 gives 26.58 - 0.1, rounded up to 27, so 2^6.75 or about
  // 108. The 0.1 lets the exact density exceed a step by about 1.7 % before the next one is taken.
  float pixels = std::exp2(std::ceil(std::log2(exact) * 4 - 0.1f) / 4);
  // This must come before the test below, as it may redo the layout and reset drawnPixels.
  Rect area = LocalArea();
  unsigned generation = (font ? *font : Font::Default()).Generation();
  if (pixels != drawnPixels || color != drawnColor || generation != drawnGeneration) {
    surfaces = layout.Draw(*this, color, area, pixels);
    drawnPixels = pixels, drawnColor = color, drawnGeneration = generation;
  }
  const mat4& toWorld = Place().Matrix();
  for (const Surface& surface : surfaces) {
    placed = surface.vertices;
    for (Vertex& vertex : placed) vertex.position = vec3(toWorld * vec4(vertex.position, 1));
    painter.Draw(surface.texture, material, placed, surface.indices);
  }
}

}  // namespace qv
