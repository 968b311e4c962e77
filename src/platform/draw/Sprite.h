#pragma once

#include "platform/base/Math.h"
#include "platform/content/Resource.h"

namespace qv {

class Texture;

// One picture out of an atlas. Found by "atlas/name", such as "tiles/red".
class Sprite : public Resource {
 public:
  const Texture* texture = nullptr;
  Rect uv;                  // its part of the texture, from 0 to 1, the corner at the lower left
  vec2 size{0, 0};          // in units of the world
  vec2 pivot{0.5f, 0.5f};   // the point that stands on the object's place
  vec4 border{0, 0, 0, 0};  // left, bottom, right, top: what a nine-slice does not stretch, in units
};

}  // namespace qv
