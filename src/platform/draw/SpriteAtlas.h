#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/draw/Sprite.h"

namespace qv {

// The sprites of one folder of drawings, which the build has packed into one texture.
class SpriteAtlas : public Resource {
 public:
  std::map<std::string, Sprite> sprites;

  // Reads content/art/NAME.json. Null if there is none; what is wrong with it goes to the log.
  static std::unique_ptr<SpriteAtlas> Load(const std::string& name);
};

}  // namespace qv
