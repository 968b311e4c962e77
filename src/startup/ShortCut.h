#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// For whoever works on the game: into a scene or a level without the way there. The game starts up as it
// always does, with the player's save, and fetches what the level's planet needs.
class ShortCut : public Component {
 public:
  static void ToScene(const std::string& scene);
  static void ToLevel(const std::string& chapter, int number);

 private:
  static ShortCut& Make();
  Routine EnterScene(std::string scene);
  Routine EnterLevel(std::string chapter, int number);
};

}  // namespace qv
