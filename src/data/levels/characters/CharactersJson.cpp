/*
 * Maps the configuration's list of characters to JSON fields and finds an entry by its name.
 */
#include "data/levels/characters/CharactersJson.h"

#include <algorithm>

#include "platform/describe/Describe.h"

namespace qv {

void CharacterInfo::Describe(ClassDescription& is) {
  is.Field("name", &CharacterInfo::name);
  is.Field("actionType", &CharacterInfo::actionType);
  is.Field("isInmortal", &CharacterInfo::isInmortal);
  is.Field("needSelectTarget", &CharacterInfo::needSelectTarget);
  is.Field("needMoveAroundCharacters", &CharacterInfo::needMoveAroundCharacters);
  is.Field("needExpandBoard", &CharacterInfo::needExpandBoard);
  is.Field("needThrowGraphicAtCharacter", &CharacterInfo::needThrowGraphicAtCharacter);
}

void CharactersJson::Describe(ClassDescription& is) {
  is.Field("charactersInLevels", &CharactersJson::charactersInLevels);
}

// Searches linearly for an exact match, including case. The result points into charactersInLevels,
// so it must not be kept beyond a change to that vector.
const CharacterInfo* CharactersJson::GetCharacterInfo(std::string_view name) const {
  auto info = std::ranges::find(charactersInLevels, name, &CharacterInfo::name);
  return info == charactersInLevels.end() ? nullptr : &*info;
}

}  // namespace qv
