/*
 * Records where an object has been and draws that path as a ribbon that faces the camera.
 * EachLateFrame ages the stored points, adds or moves the newest one and then erases those that
 * are too old; WorldBounds and Draw only read what it leaves. A ribbon needs at least two points,
 * so with fewer nothing is drawn.
 */
#include "platform/particles/TrailRenderer.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Painter.h"
#include "platform/draw/Sprite.h"
#include "platform/particles/Glowing.h"

namespace qv {

void TrailRenderer::Describe(ClassDescription& is) {
  is.Extends<Renderer>();
  is.Named("TrailRenderer");
  is.Field("time", &TrailRenderer::time);
  is.Field("width", &TrailRenderer::width);
  is.Field("widthOverLength", &TrailRenderer::widthOverLength);
  is.Field("colorOverLength", &TrailRenderer::colorOverLength);
  is.Field("color", &TrailRenderer::color);
  is.Field("distance", &TrailRenderer::distance);
  is.Field("sprite", &TrailRenderer::sprite);
  is.Field("additive", &TrailRenderer::additive);
  is.Field("draws", &TrailRenderer::draws);
  is.Field("destroysItself", &TrailRenderer::destroysItself);
}

void TrailRenderer::ActivationChanged() {
  Renderer::ActivationChanged();
  Clear();
}

void TrailRenderer::Clear() { points.clear(); }

void TrailRenderer::EachLateFrame() {
  float seconds = Object().FrameTime();
  vec3 place = Place().Position();
  for (Point& point : points) point.age += seconds;
  if (draws) {
    // The last point moves with the object until the object is far enough from the point before it.
    if (points.empty()) points.push_back({place, 0});
    // With a distance of 0.05 and an object that moves 0.02 per frame from 0, the points become 0;
    // 0, 0.02; 0, 0.04; and then 0, 0.04, 0.06.
    bool leaves = points.size() < 2 || glm::distance(points[points.size() - 2].place, place) >= distance;
    if (leaves && points.back().place != place)
      points.push_back({place, 0});
    else
      points.back() = {place, 0};
  }
  // Noted before the erasure, so that only a trail that has just shrunk below two points destroys
  // the object, not one that never started.
  bool hadTrail = points.size() > 1;
  std::erase_if(points, [this](const Point& point) { return point.age >= time; });
  if (destroysItself && hadTrail && points.size() < 2) Object().Destroy();
}

Bounds TrailRenderer::WorldBounds() const {
  vec3 place = points.empty() ? Place().Position() : points[0].place;
  Bounds bounds{place, place};
  for (const Point& point : points) bounds.Include(point.place);
  // The ribbon reaches half its width to each side, so this margin also covers curve values up to
  // 2.
  bounds.low -= vec3(width);
  bounds.high += vec3(width);
  return bounds;
}

void TrailRenderer::Draw(Painter& painter) const {
  if (points.size() < 2) return;
  static std::vector<Vertex> vertices;
  static std::vector<std::uint16_t> indices;
  vertices.clear();
  indices.clear();

  float length = 0;
  for (std::size_t i = 1; i < points.size(); ++i)
    length += glm::distance(points[i - 1].place, points[i].place);
  if (length <= 0) return;

  vec3 sight = painter.camera ? painter.camera->Place().Forward() : vec3(0, 0, 1);
  Rect uv = sprite ? sprite->uv : Rect{{0, 0}, {1, 1}};
  float behind = length;  // distance from the object to this point, along the trail
  for (std::size_t i = 0; i < points.size(); ++i) {
    if (i > 0) behind -= glm::distance(points[i - 1].place, points[i].place);
    // For points at 0, 1 and 4 the fractions are 1, 0.75 and 0, the oldest first.
    float fraction = std::clamp(behind / length, 0.0f, 1.0f);
    vec3 way = points[std::min(i + 1, points.size() - 1)].place - points[i > 0 ? i - 1 : 0].place;
    vec3 side = glm::cross(sight, way);
    float size = glm::length(side);
    // Where the trail runs along the line of sight, side is zero and stays so, which avoids a
    // division by zero.
    if (size > 0) side *= width * widthOverLength.At(fraction) / 2 / size;
    Color tint = color * colorOverLength.At(fraction);
    vertices.push_back({points[i].place + side, uv.corner + uv.size * vec2(1 - fraction, 1), tint});
    vertices.push_back({points[i].place - side, uv.corner + uv.size * vec2(1 - fraction, 0), tint});
    if (i == 0) continue;
    // The quad joins the previous pair of vertices to this one; at i = 2 there are six, so last is
    // 2.
    auto last = static_cast<std::uint16_t>(vertices.size() - 4);
    for (int index : {0, 1, 2, 1, 3, 2}) indices.push_back(static_cast<std::uint16_t>(last + index));
  }
  painter.Draw(sprite ? sprite->texture : nullptr, MaterialFor(material, additive), vertices, indices);
}

}  // namespace qv
