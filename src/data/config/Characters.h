#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/config/Items.h"

namespace qv {

// Configuration of a character that can appear on a board.
struct CharacterInfo {
  static void Describe(ClassDescription& is);

  std::string name;        // name of the character's template
  std::string actionType;  // name of the class that parses the character's settings in a level
  bool isInmortal = false;
  // Which options levels may define for this character.
  bool needSelectTarget = false;
  bool needMoveAroundCharacters = false;
  bool needExpandBoard = false;
  bool needThrowGraphicAtCharacter = false;
};

struct CharactersInMapLevel {
  static void Describe(ClassDescription& is);

  int totalXP = 0;
  std::vector<int> missions;
  std::vector<std::string> rewards;
};

// A character on a planet's map.
struct CharactersInMap {
  static void Describe(ClassDescription& is);

  std::string name;
  FamilyRewards family = FamilyRewards::Character;
  std::string description;
  std::string planet;
  std::string icon;
  std::vector<CharactersInMapLevel> levels;
};

// All characters in the configuration.
struct Characters {
  static void Describe(ClassDescription& is);

  std::vector<CharacterInfo> charactersInLevels;
  std::vector<CharactersInMap> charactersInMap;

  // Returns the first character with this name, or null.
  const CharacterInfo* GetCharacterInfo(std::string_view name) const;
};

}  // namespace qv
