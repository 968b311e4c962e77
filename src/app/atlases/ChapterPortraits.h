#pragma once

#include "app/atlases/SpriteSet.h"
#include "platform/routine/Routine.h"

namespace qv {

// The character portraits for the current level. They come from the planet's bundle if it has been
// downloaded, otherwise from the built-in atlas.
class ChapterPortraits {
 public:
  Routine Load();

  // Finds a portrait by name, ignoring case and ".png". Returns null if there is none or it has not been
  // loaded yet.
  const Sprite* Find(std::string_view name) const;

 private:
  SpriteSet sprites;
};

}  // namespace qv
