/*
 * Tells the describe layer which JSON fields each kind of character has, and reads and writes the
 * whole list of a board's characters. For each entry, the prefab name is looked up in the
 * configuration, and the actionType found there selects a registered class. An object of that
 * class takes over the configuration's flags and is then filled from the JSON, without the options
 * that the configuration does not grant. Writing goes the other way and finds the class from the
 * object's dynamic type. Both directions use the same registry, so RegisterCharacterSerializers
 * must run before them.
 */
#include "data/levels/characters/CharacterSerializers.h"

#include <nlohmann/json.hpp>

#include "data/config/DataConf.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

void FilterInZone::Describe(ClassDescription& is) {
  is.Field("rangeOriginRow", &FilterInZone::rangeOriginRow);
  is.Field("rangeEndRow", &FilterInZone::rangeEndRow);
  is.Field("rangeOriginCol", &FilterInZone::rangeOriginCol);
  is.Field("rangeEndCol", &FilterInZone::rangeEndCol);
}

void SpecificSenderData::Describe(ClassDescription& is) {
  is.Field("ifByColorOnlyNormals", &SpecificSenderData::ifByColorOnlyNormals);
  is.Field("isByColor", &SpecificSenderData::isByColor);
  is.Field("tileType", &SpecificSenderData::tileType);
  is.Field("specificColor", &SpecificSenderData::specificColor);
}

void PieceCoords::Describe(ClassDescription& is) {
  is.Field("row", &PieceCoords::row);
  is.Field("col", &PieceCoords::col);
  is.Field("horizontalOffset", &PieceCoords::horizontalOffset);
  is.Field("verticalOffset", &PieceCoords::verticalOffset);
}

void CharactersSelectTargetSerializer::Describe(ClassDescription& is) {
  using Options = CharactersSelectTargetSerializer;
  is.Needs({"seekTargetsData?", "zoneFilters?"});
  is.Field("ammountOfTarget", &Options::ammountOfTarget);
  is.Field("useAllBoard", &Options::useAllBoard);
  is.Field("priorizeTilesInPossibleMatch", &Options::priorizeTilesInPossibleMatch);
  is.Field("targetNormalTilesWhenNoTarget", &Options::targetNormalTilesWhenNoTarget);
  is.Field("seekTargetsData", &Options::seekTargetsData);
  is.Field("zoneFilters", &Options::zoneFilters);
}

void CharactersMoveCharactersAroundSerializer::Describe(ClassDescription& is) {
  is.Needs({"moveCharacterToCoords?"});
  is.Field("isRandomOrder", &CharactersMoveCharactersAroundSerializer::isRandomOrder);
  is.Field("moveCharacterToCoords", &CharactersMoveCharactersAroundSerializer::moveCharacterToCoords);
}

void CharactersExpandBoardSerializer::Describe(ClassDescription& is) {
  is.Needs({"zonesToExpand?"});
  is.Field("zonesToExpand", &CharactersExpandBoardSerializer::zonesToExpand);
}

void ThrowGraphicAtCharacterSerializer::Parameter::Describe(ClassDescription& is) {
  is.Field("vector_x", &Parameter::vector_x);
  is.Field("vector_y", &Parameter::vector_y);
  is.Field("vector_z", &Parameter::vector_z);
}

void ThrowGraphicAtCharacterSerializer::Describe(ClassDescription& is) {
  is.Needs({"turns?", "actions?", "parameters?"});
  is.Field("turns", &ThrowGraphicAtCharacterSerializer::turns);
  is.Field("actions", &ThrowGraphicAtCharacterSerializer::actions);
  is.Field("parameters", &ThrowGraphicAtCharacterSerializer::parameters);
  // The check works on the filled list of actions, so it is attached as a step that follows the
  // reading of the fields.
  is.AfterReading(&ThrowGraphicAtCharacterSerializer::DropUnknownActions);
}

void ThrowGraphicAtCharacterSerializer::DropUnknownActions(Reading& reading) {
  // std::erase_if returns how many entries it removed, so there is one report for each object,
  // however many of its actions are unknown. For example, "SetOffset", "A", "B" leaves one action
  // and reports once.
  if (std::erase_if(actions, [](const std::string& action) { return action != "SetOffset"; }) > 0)
    reading.ReportProblem("unknown action");
}

// The four flags whose names end in IsActive are not described here, so a level can neither set
// nor store them. They come from LoadCharacterInfo alone.
void AbstractCharacterSerializer::Describe(ClassDescription& is) {
  using Character = AbstractCharacterSerializer;
  is.Needs({"hits", "isInmortal", "position", "tileColor"});
  is.Field("prefab", &Character::prefab);
  is.Field("position", &Character::position);
  is.Field("isInmortal", &Character::isInmortal);
  is.Field("hits", &Character::hits);
  is.Field("tileColor", &Character::tileColor);
  is.Field("maxActionsExecutions", &Character::maxActionsExecutions);
  is.Field("invokeOnStableBoard", &Character::invokeOnStableBoard);
  is.Field("actsAlone", &Character::actsAlone);
  is.Field("priority", &Character::priority);
  is.Field("characterSelectTarget", &Character::characterSelectTarget);
  is.Field("charactersMoveCharactersAround", &Character::charactersMoveCharactersAround);
  is.Field("characterExpandBoardSerializer", &Character::characterExpandBoardSerializer);
  is.Field("throwGraphicAtCharacterSerializer", &Character::throwGraphicAtCharacterSerializer);
}

// Has to run before the fields are read. The value of isInmortal is then only a starting value,
// which the level's JSON can replace, while the other four flags are not JSON fields and keep what
// the configuration says.
void AbstractCharacterSerializer::LoadCharacterInfo(const CharacterInfo& info) {
  isInmortal = info.isInmortal;
  selectTargetIsActive = info.needSelectTarget;
  moveCharactersAroundIsActive = info.needMoveAroundCharacters;
  expandBoardIsActive = info.needExpandBoard;
  throwGraphicAtCharacterIsActive = info.needThrowGraphicAtCharacter;
}

void CharactersRecipesOffset::Describe(ClassDescription& is) {
  is.Needs({"mediumOffset", "hardOffset"});
  is.Field("mediumOffset", &CharactersRecipesOffset::mediumOffset);
  is.Field("hardOffset", &CharactersRecipesOffset::hardOffset);
}

namespace {

// Only the marker -999 is replaced, so an offset of 0 that a level gives explicitly is kept. While
// no configuration is loaded, the marker stays in place, and code that uses the offset can still
// meet it. The value of hardOffset is left as it was read.
void TakeFromConfiguration(CharactersRecipesOffset& offset) {
  if (DataConf::active.isLoaded && offset.mediumOffset == CharactersRecipesOffset::NOT_SET)
    offset.mediumOffset = DataConf::active.progression.expertTierCharactersOffset;
}

}  // namespace

void CharacterCollectSerializer::Describe(ClassDescription& is) {
  // The actionType in the configuration is matched against this registered name, so the string is
  // part of the data format and cannot change independently of the configuration.
  is.Named("CharacterCollectSerializer");
  is.Extends<AbstractCharacterSerializer>();
  is.Needs({"destroyTilePair"});
  is.Field("destroyTilePair", &CharacterCollectSerializer::destroyTilePair);
  is.Field("recipeOffset", &CharacterCollectSerializer::recipeOffset);
  is.AfterReading(&CharacterCollectSerializer::Complete);
}

// Depends on the tile type and the colour flag from the level, so it can only run once
// destroyTilePair has been read.
void CharacterCollectSerializer::Complete(Reading&) {
  TakeFromConfiguration(recipeOffset);
  const std::string picture = DataConf::active.settings.GetSpriteNameFromTile(destroyTilePair.tileType);
  // The picture that belongs to the tile type takes precedence over a thumbnail name from the
  // level. A pair that is chosen by colour keeps its own name, and so does a type for which the
  // settings have no picture.
  if (!picture.empty() && !destroyTilePair.isByColor) destroyTilePair.specificTileThumbnail.name = picture;
}

void CharacterMultipleCollectSerializer::Describe(ClassDescription& is) {
  is.Named("CharacterMultipleCollectSerializer");
  is.Extends<AbstractCharacterSerializer>();
  is.Needs({"destroyTilePairs"});
  is.Field("destroyTilePairs", &CharacterMultipleCollectSerializer::destroyTilePairs);
  is.Field("recipeOffsets", &CharacterMultipleCollectSerializer::recipeOffsets);
  is.AfterReading(&CharacterMultipleCollectSerializer::Complete);
}

void CharacterMultipleCollectSerializer::Complete(Reading&) {
  // Ensures that each pair has an offset at the same index. With three pairs and one offset, two
  // entries with NOT_SET are appended, and the loop below fills them from the configuration. The
  // list is never shortened, so surplus offsets from the level remain.
  if (recipeOffsets.size() < destroyTilePairs.size()) recipeOffsets.resize(destroyTilePairs.size());
  for (CharactersRecipesOffset& offset : recipeOffsets) TakeFromConfiguration(offset);
}

void CharacterTurnSerializer::Describe(ClassDescription& is) {
  is.Named("CharacterTurnSerializer");
  is.Extends<AbstractCharacterSerializer>();
  is.Needs({"repeatActionInvokeMaxTimes", "waitNturnsBeforeFirstActionInvocation", "doActionAfterTurns"});
  is.Field("repeatActionInvokeMaxTimes", &CharacterTurnSerializer::repeatActionInvokeMaxTimes);
  is.Field("waitNturnsBeforeFirstActionInvocation",
           &CharacterTurnSerializer::waitNturnsBeforeFirstActionInvocation);
  is.Field("doActionAfterTurns", &CharacterTurnSerializer::doActionAfterTurns);
}

// A new derived class has to be added here as well. Otherwise, ReadCharacter refuses the
// characters whose actionType names it, and WriteCharacters has no description to write them with.
void RegisterCharacterSerializers() {
  ClassRegistry<AbstractCharacterSerializer>::All()
      .Add<CharacterCollectSerializer>()
      .Add<CharacterMultipleCollectSerializer>()
      .Add<CharacterTurnSerializer>();
}

// ---- The list of a board's characters ----

namespace {

using Kinds = ClassRegistry<AbstractCharacterSerializer>;

// Removes options that the configuration does not allow for this character, and options that are not JSON
// objects.
Json WithItsOptions(Json json, const CharacterInfo& info) {
  // A value that is not an object has no options to remove, and the key lookups below need an
  // object. It is passed on unchanged.
  if (!json.is_object()) return json;
  // A removed option leaves the corresponding member at its defaults, and no problem is reported.
  // If needExpandBoard is false, for example, zones that the level lists are dropped here. For an
  // absent key, value() returns null, and erasing that key has no effect.
  for (const auto& [option, isGiven] :
       {std::pair{"characterSelectTarget", info.needSelectTarget},
        {"charactersMoveCharactersAround", info.needMoveAroundCharacters},
        {"characterExpandBoardSerializer", info.needExpandBoard},
        {"throwGraphicAtCharacterSerializer", info.needThrowGraphicAtCharacter}})
    if (!isGiven || !json.value(option, Json()).is_object()) json.erase(option);
  // This has to follow the loop: an entry that is still present is then known to be an object, and
  // value() throws on anything else. An order without a list of cells is dropped, so
  // {"isRandomOrder": true} becomes {} and the member stays false.
  const auto moves = json.find("charactersMoveCharactersAround");
  if (moves != json.end() && !moves->value("moveCharacterToCoords", Json()).is_array())
    moves->erase("isRandomOrder");
  return json;
}

// Returns the characters in the active configuration. If there is none, for example because a level runs on
// its own, returns the characters in the built-in configuration.
const Characters& KnownCharacters() {
  if (DataConf::active.isLoaded) return DataConf::active.characters;
  // Loaded at most once, on the first call without an active configuration. If the built-in one
  // cannot be loaded, a default DataConf takes its place. The active configuration is checked on
  // each call, so one that is loaded later takes over.
  static const Characters own = DataConf::LoadBuiltIn().value_or(DataConf()).characters;
  return own;
}

// Returns null if the character was refused. An entry without a prefab is looked up under the same
// name that the prefab field has by default, so the configuration entry and the finished object
// agree.
std::shared_ptr<AbstractCharacterSerializer> ReadCharacter(const Json& json, Reading& reading) {
  std::string name = "MurKothWorm";
  if (json.is_object() && json.contains("prefab")) ReadValue(json["prefab"], name, reading);
  const CharacterInfo* info = KnownCharacters().GetCharacterInfo(name);
  const ClassInfo* kind = info ? Kinds::All().Find(info->actionType) : nullptr;
  // Covers both a name that the configuration does not list and an actionType that no registered
  // class has.
  if (!kind) {
    reading.Refuse("the configuration has no character \"{}\" with a known actionType", name);
    return nullptr;
  }
  std::shared_ptr<AbstractCharacterSerializer> character = Kinds::All().Create(kind->name);
  character->LoadCharacterInfo(*info);
  // The description belongs to the derived class, so it needs the address of the complete object.
  // dynamic_cast<void*> returns that address, even if the base class does not lie at its start.
  detail::ReadFields(*kind, dynamic_cast<void*>(character.get()), WithItsOptions(json, *info), reading);
  return character;
}

void ReadCharacters(void* value, const Json& json, Reading& reading) {
  auto& characters = *static_cast<BoardCharacters*>(value);
  // Cleared before the check, so that input of the wrong type leaves an empty list and not the
  // previous characters.
  characters.clear();
  if (!json.is_array()) return reading.ReportProblem("expected an array of characters");
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    // A refused character leaves no gap. If the second of three entries is refused, the third ends
    // up at index 1, so indexes in this list can differ from those in the JSON.
    if (auto character = ReadCharacter(json[i], reading)) characters.push_back(std::move(character));
  }
}

// Starts with an empty array, so a board without characters is written as [] and not as null. Each
// pointer must be non-null and its class registered, because both are dereferenced here;
// ReadCharacters adds only such characters.
void WriteCharacters(const void* value, Json& json) {
  json = Json::array();
  for (const auto& character : *static_cast<const BoardCharacters*>(value))
    detail::WriteFields(*Kinds::All().Find(typeid(*character)), dynamic_cast<const void*>(character.get()),
                        json.emplace_back());
}

}  // namespace

const ValueKind Value<BoardCharacters>::KIND{"a list", ReadCharacters, WriteCharacters,
                                             detail::CopyPlain<BoardCharacters>};

}  // namespace qv
