/*
 * Maps the character configuration to its records and finds the settings of a character by name.
 * Characters holds two independent lists, one for boards and one for maps, and the nested records
 * are read through their own Describe functions.
 */
#include "data/config/Characters.h"

#include "core/collections/ListExtensions.h"
#include "platform/describe/Describe.h"

namespace qv {

void CharacterInfo::Describe(ClassDescription& is) {
  is.Field("name", &CharacterInfo::name);
  is.Field("actionType", &CharacterInfo::actionType);
  // The spelling of this key is part of the data format. Changing it here alone would stop
  // existing configurations from setting the field.
  is.Field("isInmortal", &CharacterInfo::isInmortal);
  is.Field("needSelectTarget", &CharacterInfo::needSelectTarget);
  is.Field("needMoveAroundCharacters", &CharacterInfo::needMoveAroundCharacters);
  is.Field("needExpandBoard", &CharacterInfo::needExpandBoard);
  is.Field("needThrowGraphicAtCharacter", &CharacterInfo::needThrowGraphicAtCharacter);
}

void CharactersInMapLevel::Describe(ClassDescription& is) {
  is.Field("totalXP", &CharactersInMapLevel::totalXP);
  is.Field("missions", &CharactersInMapLevel::missions);
  is.Field("rewards", &CharactersInMapLevel::rewards);
}

void CharactersInMap::Describe(ClassDescription& is) {
  is.Field("name", &CharactersInMap::name);
  is.Field("family", &CharactersInMap::family);
  is.Field("description", &CharactersInMap::description);
  is.Field("planet", &CharactersInMap::planet);
  is.Field("icon", &CharactersInMap::icon);
  is.Field("levels", &CharactersInMap::levels);
}

void Characters::Describe(ClassDescription& is) {
  is.Field("charactersInLevels", &Characters::charactersInLevels);
  is.Field("charactersInMap", &Characters::charactersInMap);
}

const CharacterInfo* Characters::GetCharacterInfo(std::string_view name) const {
  // Only the characters for boards are searched. A name that occurs just in charactersInMap gives
  // null.
  return FirstWith(charactersInLevels, &CharacterInfo::name, name);
}

}  // namespace qv
