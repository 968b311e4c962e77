#pragma once

#include <functional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class Sprite;

// A planet's pictures for the album: they come with the game, or in a bundle of their own.
struct AlbumPictures {
  using Take = std::function<void(const Sprite&)>;
  explicit AlbumPictures(const std::string& chapter);

  bool IsAtHand() const;
  // Hands the picture over, now or once it is loaded; not if there is none, or the asker has ended.
  void Load(Component& asker, const std::string& name, Take take) const;
  // Where the album has no picture of its own, the portrait will do.
  void LoadCharacter(Component& asker, const std::string& characterKey, Take take) const;

  std::string bundle;
  bool isExcluded = false;  // they come with the game

 private:
  // Also tells when there is none.
  void Find(Component& asker, const std::string& name, std::function<void(const Sprite*)> tell) const;
};

}  // namespace qv
