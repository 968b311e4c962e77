#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class Sprite;

// A set of sprites that can be looked up by name. It consists of the listed sprites and of all sprites in the
// listed atlases. The sprite "icons/gem" is also found as "gem", and ".png" at the end of a name is ignored.
//
//   {"sprites": ["map/gate"], "atlases": ["tiles", "icons"]}
class SpriteSet {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> sprites;  // entries may be null
  std::vector<std::string> atlases;

  // Returns the first sprite with this name, or null.
  const Sprite* Find(std::string_view name) const;
  // Like Find, but ignores the case of the sprites' names. The name passed to it has to be in lower case.
  const Sprite* FindInLowerCase(std::string_view name) const;

  std::vector<const Sprite*> All() const;

 private:
  void Check(Reading& reading);
  const Sprite* FindFirst(const std::function<bool(const std::string& path)>& fits) const;
};

}  // namespace qv
