#pragma once

#include <string>

namespace qv {

// Something that is loaded from a file in content/ or in a bundle, such as a sprite or a sound. Resources are
// shared and stay loaded until the game ends, so plain pointers to them are safe to keep.
class Resource {
 public:
  virtual ~Resource() = default;

  // The exact path of the resource, such as "tiles/red".
  std::string path;
};

}  // namespace qv
