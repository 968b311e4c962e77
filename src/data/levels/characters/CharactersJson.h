#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/describe/ClassInfo.h"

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

// The characters of the boards, as the configuration lists them.
struct CharactersJson {
  static void Describe(ClassDescription& is);

  std::vector<CharacterInfo> charactersInLevels;

  // The first one of this name, or null.
  const CharacterInfo* GetCharacterInfo(std::string_view name) const;
};

}  // namespace qv
