#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/draw/Layers.h"
#include "platform/object/Component.h"

namespace qv {

class Texture;

// Draws what it sees from its object's position, looking along the object's z axis, into its part of the
// screen or into a texture.
//
// Screen points are in pixels. Viewport points go from (0,0) to (1,1) across the camera's part of the screen.
// Both have their origin at the lower left, and z is the distance in front of the camera.
class Camera : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- What the camera sees ----

  bool orthographic = false;
  float size = 5;          // orthographic: half of the visible height, in world units
  float fieldOfView = 60;  // perspective: the vertical field of view, in degrees
  float rise = 0;          // perspective: moves the whole picture up by this fraction of its height
  float nearest = 0.3f;    // near clipping distance
  float farthest = 1000;   // far clipping distance
  LayerChoice layers;      // the render layers that it draws; see LayerMask
  float fixedAspect = 0;   // aspect ratio, width divided by height; 0 to use that of its part of the screen
  float narrowest = 0;     // perspective: below this aspect ratio, the visible width stays the same

  // ---- Where it draws ----

  float depth = 0;                // cameras draw in order of increasing depth
  Rect viewport{{0, 0}, {1, 1}};  // its part of the screen or texture, from 0 to 1
  bool clears = true;             // fills the viewport with clearColor first
  Color clearColor{0, 0, 0, 1};
  const Texture* target = nullptr;  // see Texture::MakeRenderTarget; null for the screen
  bool isMain = false;

  // Raised after the camera has drawn everything, when the result can be read back.
  Event<Camera&> onDrawn;

  // Returns the active camera with isMain, or else the first active one. Returns null if there is none.
  static Camera* Main();

  // Returns all active cameras in drawing order.
  static std::vector<Camera*> All();

  // Draws immediately instead of at the end of the frame. Works even if the camera is disabled.
  void DrawNow();

  // ---- Coordinates ----

  vec3 WorldToScreen(vec3 point) const;
  vec3 ScreenToWorld(vec3 point) const;
  vec3 WorldToViewport(vec3 point) const;
  vec3 ViewportToWorld(vec3 point) const;
  vec3 ScreenToViewport(vec3 point) const;
  vec3 ViewportToScreen(vec3 point) const;

  // Returns the ray through a pixel, starting at the near clipping distance.
  Ray RayThrough(vec2 pixel) const;

  // ---- Size and matrices ----

  // Returns the size of the whole screen or texture that the camera draws into, in pixels.
  vec2 TargetSize() const;
  // Returns the part of the screen or texture that the camera draws into, in pixels.
  Rect PixelArea() const;
  // Returns the aspect ratio, width divided by height.
  float Aspect() const;
  // Return the matrices from world space to the camera's space, and from there to clip space.
  mat4 View() const;
  mat4 Projection() const;
  // True if any part of the box is inside the view frustum. Ignores layers.
  bool Sees(const Bounds& bounds) const;

 protected:
  void ActivationChanged() override;
};

// True if any part of the box is inside the view frustum of this matrix.
bool BoxOverlapsView(const mat4& viewProjection, const Bounds& bounds);

}  // namespace qv
