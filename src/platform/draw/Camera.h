#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/draw/Layers.h"
#include "platform/object/Component.h"

namespace qv {

class Texture;

// Looks at the world from its object's place, towards the object's far side (+z), and draws what it sees into
// its part of the screen or into a texture.
//
// Screen points are in pixels, viewport points go from (0,0) to (1,1) over the camera's own part of the
// screen; both have their origin at the lower left, and z is the distance in front of the camera.
class Camera : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- What it sees ----

  bool orthographic = false;
  float size = 5;          // orthographic: half of the height that it sees, in world units
  float fieldOfView = 60;  // perspective: the upright angle, in degrees
  float rise = 0;          // perspective: lifts its whole picture by this part of its height
  float nearest = 0.3f;    // nothing closer is drawn
  float farthest = 1000;   // nor anything beyond this
  LayerChoice layers;      // the render layers that it draws, see LayerMask
  float fixedAspect = 0;   // width by height; 0 to follow the shape of what it draws into
  float narrowest = 0;     // perspective: a narrower picture shows as much from left to right as this one

  // ---- Where it draws ----

  float depth = 0;                // cameras draw from the lowest depth to the highest
  Rect viewport{{0, 0}, {1, 1}};  // its part of the screen or texture
  bool clears = true;             // fills its part with the colour first
  Color clearColor{0, 0, 0, 1};
  const Texture* target = nullptr;  // see Texture::MakeTarget; null for the screen
  bool isMain = false;

  // After it has drawn everything; what it drew can be read back now.
  Event<Camera&> onDrawn;

  // The main camera at work, else the first one, or null.
  static Camera* Main();

  // All cameras at work, in drawing order.
  static std::vector<Camera*> All();

  // Draws now, outside of the frame's own drawing, also when the camera is disabled.
  void DrawNow();

  // ---- Points ----

  vec3 WorldToScreen(vec3 point) const;
  vec3 ScreenToWorld(vec3 point) const;
  vec3 WorldToViewport(vec3 point) const;
  vec3 ViewportToWorld(vec3 point) const;
  vec3 ScreenToViewport(vec3 point) const;
  vec3 ViewportToScreen(vec3 point) const;

  // The line of sight through a pixel, beginning at the nearest distance that is drawn.
  Ray RayThrough(vec2 pixel) const;

  // ---- For drawing ----

  // The width and height, in pixels, of the whole screen or texture into which it draws.
  vec2 TargetSize() const;
  // Its part of that, in pixels.
  Rect PixelArea() const;
  // Width by height of what it sees.
  float Aspect() const;
  // From the world to the camera's own space, and from there to the edges (-1 to 1) of its part of the
  // screen.
  mat4 View() const;
  mat4 Projection() const;
  // Whether any of the box can be seen. Asks nothing about layers.
  bool Sees(const Bounds& bounds) const;

 protected:
  void WorkChanged() override;
};

// Whether any of the box lies within what this matrix brings to the screen.
bool BoxOverlapsView(const mat4& viewProjection, const Bounds& bounds);

}  // namespace qv
