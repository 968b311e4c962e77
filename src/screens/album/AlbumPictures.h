#pragma once

#include <functional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class Sprite;

// Loads a planet's album pictures, which are either built in or in a downloadable bundle.
struct AlbumPictures {
  using Take = std::function<void(const Sprite&)>;
  explicit AlbumPictures(const std::string& chapter);

  bool IsAvailable() const;
  // Passes the picture to `take` once it has loaded, possibly immediately. `take` isn't called if there is no
  // such picture or if `caller` is destroyed first.
  void Load(Component& caller, const std::string& name, Take take) const;
  // Loads a character's album picture. If the character has a built-in portrait, `take` receives that one
  // first.
  void LoadCharacter(Component& caller, const std::string& characterKey, Take take) const;

  std::string bundle;
  bool isExcluded = false;  // whether the pictures are built in

 private:
  // Calls `tell` with null if there is no such picture.
  void Find(Component& caller, const std::string& name, std::function<void(const Sprite*)> tell) const;
};

}  // namespace qv
