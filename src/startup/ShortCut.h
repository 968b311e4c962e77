#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// Starts the game directly in a scene or level, for developers. The normal start-up still takes place, with
// the player's save. For a level, the bundles of its planet are downloaded.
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
