#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/draw/Sprite.h"

namespace qv {

// A texture atlas, into which the build has packed all images from one folder.
class SpriteAtlas : public Resource {
 public:
  std::map<std::string, Sprite> sprites;

  // Reads content/art/NAME.json. Returns null if there is no such file. Logs errors in a damaged one.
  static std::unique_ptr<SpriteAtlas> Load(const std::string& name);
};

}  // namespace qv
