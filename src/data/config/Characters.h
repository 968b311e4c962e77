#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/config/Items.h"

namespace qv {

// What the configuration says of a character that can stand on a board.
struct CharacterInfo {
  static void Describe(ClassDescription& is);

  std::string name;        // of its template
  std::string actionType;  // the class that reads what a level says of it
  bool isInmortal = false;
  // Which options a level may set for it.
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

// A character that is met on a planet's map.
struct CharactersInMap {
  static void Describe(ClassDescription& is);

  std::string name;
  FamilyRewards family = FamilyRewards::Character;
  std::string description;
  std::string planet;
  std::string icon;
  std::vector<CharactersInMapLevel> levels;
};

// The characters of the game, as the configuration lists them.
struct Characters {
  static void Describe(ClassDescription& is);

  std::vector<CharacterInfo> charactersInLevels;
  std::vector<CharactersInMap> charactersInMap;

  // The first one of this name, or null.
  const CharacterInfo* GetCharacterInfo(std::string_view name) const;
};

}  // namespace qv
