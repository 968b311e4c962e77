#pragma once

#include "platform/base/Math.h"
#include "platform/content/Resource.h"

namespace qv {

// A picture in the memory of the graphics card, with premultiplied alpha. Without a window it still knows its size.
class Texture : public Resource {
 public:
  int width = 0;
  int height = 0;
  unsigned handle = 0;  // what the graphics card calls it; 0 without a window
};

}  // namespace qv
