#pragma once

#include "platform/base/Math.h"
#include "platform/content/Resource.h"

namespace qv {

class Texture;

// A picture from an atlas. Found by "atlas/name", such as "tiles/red".
class Sprite : public Resource {
 public:
  const Texture* texture = nullptr;
  Rect uv;                 // its part of the texture, from 0 to 1, measured from the lower left
  vec2 size{0, 0};         // in world units
  vec2 pivot{0.5f, 0.5f};  // the point that is at the object's position, from 0 to 1
  // Left, bottom, right, top: the parts that a nine-slice doesn't stretch, in world units.
  vec4 border{0, 0, 0, 0};
};

}  // namespace qv
