/*
 * Turns a camera's settings into matrices and converts points between world, viewport and screen.
 * The conversions are built in pairs from View, Projection and PixelArea, so a change to the
 * projection must also be undone in ViewportToWorld. Active cameras register with the world's
 * Drawing, which paints them and supplies the list behind All and Main.
 */
#include "platform/draw/Camera.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Texture.h"
#include "platform/object/World.h"
#include "platform/screen/Screen.h"

namespace qv {

void Camera::Describe(ClassDescription& is) {
  is.Named("Camera");
  is.Field("orthographic", &Camera::orthographic);
  is.Field("size", &Camera::size);
  is.Field("fieldOfView", &Camera::fieldOfView);
  is.Field("rise", &Camera::rise);
  is.Field("nearest", &Camera::nearest);
  is.Field("farthest", &Camera::farthest);
  is.Field("layers", &Camera::layers);
  is.Field("fixedAspect", &Camera::fixedAspect);
  is.Field("narrowest", &Camera::narrowest);
  is.Field("depth", &Camera::depth);
  is.Field("viewport", &Camera::viewport);
  is.Field("clears", &Camera::clears);
  is.Field("clearColor", &Camera::clearColor);
  is.Field("target", &Camera::target);
  is.Field("isMain", &Camera::isMain);
}

Camera* Camera::Main() {
  Camera* first = nullptr;
  for (Camera* camera : All()) {
    if (camera->isMain) return camera;
    if (!first) first = camera;
  }
  // All is sorted by depth, so without a main camera this is the one that draws first.
  return first;
}

std::vector<Camera*> Camera::All() { return World::Current().Get<Drawing>().Cameras(); }

void Camera::DrawNow() { GetWorld().Get<Drawing>().DrawCamera(*this); }

void Camera::ActivationChanged() {
  Drawing& drawing = GetWorld().Get<Drawing>();
  if (IsActiveAndEnabled())
    drawing.Add(*this);
  else
    drawing.Remove(*this);
}

vec2 Camera::TargetSize() const {
  return target ? vec2(target->width, target->height) : vec2(Screen::Main().Size());
}

// A viewport with corner (0.5, 0) and size (0.5, 1) on a 1920 x 1080 target gives the corner (960,
// 0) and the size (960, 1080).
Rect Camera::PixelArea() const {
  vec2 whole = TargetSize();
  return {viewport.corner * whole, viewport.size * whole};
}

float Camera::Aspect() const {
  if (fixedAspect > 0) return fixedAspect;
  vec2 area = PixelArea().size;
  // An empty area gives 1, which keeps the projection from dividing by zero.
  return area.x > 0 && area.y > 0 ? area.x / area.y : 1;
}

mat4 Camera::View() const {
  // Leave out the object's scale, which must not change what the camera sees.
  mat4 place = glm::translate(mat4(1), Place().Position()) * glm::mat4_cast(Place().Rotation());
  return glm::inverse(place);
}

mat4 Camera::Projection() const {
  if (orthographic) {
    float high = std::max(size, 1e-6f), wide = high * Aspect();
    return glm::orthoLH_NO(-wide, wide, -high, high, nearest, farthest);
  }
  // The limits keep the matrix finite: a field of view of 0 or 180 degrees, or a near distance of
  // 0, would not give a usable projection.
  mat4 picture = glm::perspectiveLH_NO(glm::radians(std::clamp(fieldOfView, 0.001f, 179.0f)), Aspect(),
                                       std::max(nearest, 1e-4f), farthest);
  // Scaling both axes shows more at the top and bottom instead of cutting off the sides. With an
  // aspect of 0.5 and a narrowest of 1, both factors are halved, and the width is the same as at
  // an aspect of 1.
  if (Aspect() < narrowest) {
    picture[0][0] *= Aspect() / narrowest;
    picture[1][1] *= Aspect() / narrowest;
  }
  // This entry is multiplied by z, and so is w, so the shift is the same at every distance. The
  // picture is 2 units high in clip space, so a rise of 0.1 moves it by 0.2.
  picture[2][1] = 2 * rise;
  return picture;
}

vec3 Camera::WorldToViewport(vec3 point) const {
  vec4 seen = View() * vec4(point, 1);
  vec4 flat = Projection() * seen;
  // A point in the plane of a perspective camera has no position on the screen. Move it far outside instead
  // of dividing by zero.
  float w = std::abs(flat.w) < 1e-6f ? 1e-6f : flat.w;
  // The returned z is the distance in front of the camera, not the depth after projection.
  // ViewportToWorld expects the same.
  return vec3(vec2(flat) / w * 0.5f + 0.5f, seen.z);
}

// Undoes the steps of WorldToViewport in reverse, so the rise is removed before the scale. For an
// orthographic camera with size 5 and aspect 2, the right edge is at 1 / 0.1 = 10 units.
vec3 Camera::ViewportToWorld(vec3 point) const {
  mat4 projection = Projection();
  vec2 flat = vec2(point) * 2.0f - 1.0f;
  if (!orthographic) flat.y -= 2 * rise;
  // In perspective the visible area grows with distance, so z replaces the division by w.
  vec2 reach = orthographic ? vec2(1) : vec2(point.z);
  vec3 seen(flat * reach / vec2(projection[0][0], projection[1][1]), point.z);
  return vec3(glm::inverse(View()) * vec4(seen, 1));
}

vec3 Camera::ScreenToViewport(vec3 point) const {
  Rect area = PixelArea();
  return vec3((vec2(point) - area.corner) / glm::max(area.size, vec2(1e-6f)), point.z);
}

vec3 Camera::ViewportToScreen(vec3 point) const {
  Rect area = PixelArea();
  return vec3(vec2(point) * area.size + area.corner, point.z);
}

vec3 Camera::WorldToScreen(vec3 point) const { return ViewportToScreen(WorldToViewport(point)); }

vec3 Camera::ScreenToWorld(vec3 point) const { return ViewportToWorld(ScreenToViewport(point)); }

// Two points at different distances give the direction for both kinds of camera: parallel rays
// when orthographic, spreading ones in perspective.
Ray Camera::RayThrough(vec2 pixel) const {
  vec3 from = ScreenToWorld(vec3(pixel, nearest));
  vec3 to = ScreenToWorld(vec3(pixel, nearest + 1));
  return {from, glm::normalize(to - from)};
}

bool Camera::Sees(const Bounds& bounds) const { return BoxOverlapsView(Projection() * View(), bounds); }

bool BoxOverlapsView(const mat4& viewProjection, const Bounds& bounds) {
  // For each plane of the frustum, test the corner of the box that is furthest inside.
  vec3 centre = bounds.Centre(), half = bounds.Size() * 0.5f;
  for (int axis = 0; axis < 3; ++axis)
    for (float side : {1.0f, -1.0f}) {
      // A point is inside this plane if w + side * axis isn't negative in clip space. For a left
      // edge at x = -10 the plane is 0.1x + 1, and a box with centre -12 and half width 3 gives
      // -1.2 + 0.3 + 1 = 0.1, so it overlaps.
      vec4 plane(viewProjection[0][3] + side * viewProjection[0][axis],
                 viewProjection[1][3] + side * viewProjection[1][axis],
                 viewProjection[2][3] + side * viewProjection[2][axis],
                 viewProjection[3][3] + side * viewProjection[3][axis]);
      if (glm::dot(vec3(plane), centre) + glm::dot(glm::abs(vec3(plane)), half) + plane.w < 0) return false;
    }
  return true;
}

}  // namespace qv
