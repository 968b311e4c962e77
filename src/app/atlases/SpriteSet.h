#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class Sprite;

// Sprites that are asked for by name: single ones, and behind them all of some atlases. "icons/gem" also
// answers to "gem", and to either with ".png".
//
//   {"sprites": ["map/gate"], "atlases": ["tiles", "icons"]}
class SpriteSet {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> sprites;  // entries may be empty
  std::vector<std::string> atlases;

  // The first of this name, or null.
  const Sprite* Find(std::string_view name) const;
  // The same without regard to large and small letters; the name is given in small ones.
  const Sprite* FindInSmallLetters(std::string_view name) const;

  std::vector<const Sprite*> All() const;

 private:
  void Check(Reading& reading);
  const Sprite* FindFirst(const std::function<bool(const std::string& path)>& fits) const;
};

}  // namespace qv
