#pragma once

#include "app/atlases/SpriteSet.h"
#include "platform/routine/Routine.h"

namespace qv {

// The portraits of the chapter whose level is played: from its bundle if that is here, otherwise those that
// come with the game.
class ChapterPortraits {
 public:
  Routine Load();

  // Large letters and ".png" make no difference. Null if there is none of that name, or not yet.
  const Sprite* Find(std::string_view name) const;

 private:
  SpriteSet sprites;
};

}  // namespace qv
