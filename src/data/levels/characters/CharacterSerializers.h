#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/config/Characters.h"
#include "data/levels/DestroyTilesPair.h"
#include "platform/describe/Value.h"

namespace qv {

// A rectangle of cells with inclusive bounds.
struct FilterInZone {
  static void Describe(ClassDescription& is);

  int rangeOriginRow = 0;
  int rangeEndRow = 0;
  int rangeOriginCol = 0;
  int rangeEndCol = 0;

  bool IsPieceInrange(int row, int col) const {
    return row >= rangeOriginRow && row <= rangeEndRow && col >= rangeOriginCol && col <= rangeEndCol;
  }
};

// A type or colour of tiles that a character can choose as its target.
struct SpecificSenderData {
  static void Describe(ClassDescription& is);

  bool ifByColorOnlyNormals = false;
  bool isByColor = false;
  int tileType = 0;
  int specificColor = 0;

  bool Matches(int type, int color) const {
    return isByColor ? color == specificColor && (!ifByColorOnlyNormals || type == 0) : type == tileType;
  }
};

// A cell that a character can move to, with an offset from the centre of the cell.
struct PieceCoords {
  static void Describe(ClassDescription& is);

  int row = 0;
  int col = 0;
  float horizontalOffset = 0;
  float verticalOffset = 0;
};

// ---- Additional options of some characters ----

struct CharactersSelectTargetSerializer {
  static void Describe(ClassDescription& is);

  int ammountOfTarget = 0;
  bool useAllBoard = true;
  bool priorizeTilesInPossibleMatch = false;
  bool targetNormalTilesWhenNoTarget = false;
  std::vector<SpecificSenderData> seekTargetsData;
  std::vector<FilterInZone> zoneFilters;
};

struct CharactersMoveCharactersAroundSerializer {
  static void Describe(ClassDescription& is);

  bool isRandomOrder = false;
  std::vector<PieceCoords> moveCharacterToCoords;
};

struct CharactersExpandBoardSerializer {
  static void Describe(ClassDescription& is);

  std::vector<FilterInZone> zonesToExpand;
};

// Changes where the things that the character throws land, relative to their target. The three lists have one
// entry for each change.
struct ThrowGraphicAtCharacterSerializer {
  struct Parameter {
    static void Describe(ClassDescription& is);

    float vector_x = 0;
    float vector_y = 0;
    float vector_z = 0;
  };

  static void Describe(ClassDescription& is);

  std::vector<int> turns;            // turns from which the new offsets apply
  std::vector<std::string> actions;  // only "SetOffset" is supported
  std::vector<Parameter> parameters;

 private:
  void DropUnknownActions(Reading& reading);
};

// ---- The characters ----

// A character that a level places on a board. The character's entry in the configuration determines which
// derived class is used.
class AbstractCharacterSerializer {
 public:
  static void Describe(ClassDescription& is);
  virtual ~AbstractCharacterSerializer() = default;

  // Applies the configuration's settings for this character.
  void LoadCharacterInfo(const CharacterInfo& info);

  std::string prefab = "MurKothWorm";
  int position = 0;
  bool isInmortal = false;
  int hits = 0;
  int tileColor = 0;
  int maxActionsExecutions = -1;  // -1 for no limit
  bool invokeOnStableBoard = true;
  bool actsAlone = true;
  int priority = 0;

  // Whether the character uses the options in the fields below.
  bool selectTargetIsActive = false;
  bool moveCharactersAroundIsActive = false;
  bool throwGraphicAtCharacterIsActive = false;
  bool expandBoardIsActive = false;
  CharactersSelectTargetSerializer characterSelectTarget;
  CharactersMoveCharactersAroundSerializer charactersMoveCharactersAround;
  CharactersExpandBoardSerializer characterExpandBoardSerializer;
  ThrowGraphicAtCharacterSerializer throwGraphicAtCharacterSerializer;
};

// How many more tiles a character collects at higher difficulties. If mediumOffset is NOT_SET, it is replaced
// with the value in the configuration.
struct CharactersRecipesOffset {
  static constexpr int NOT_SET = -999;
  static void Describe(ClassDescription& is);

  int mediumOffset = NOT_SET;
  int hardOffset = NOT_SET;
};

// A character that leaves after collecting a number of tiles of one type.
class CharacterCollectSerializer : public AbstractCharacterSerializer {
 public:
  static void Describe(ClassDescription& is);

  DestroyTilesPair destroyTilePair;
  CharactersRecipesOffset recipeOffset;

 private:
  void Complete(Reading&);
};

// A character that leaves after collecting tiles of several types.
class CharacterMultipleCollectSerializer : public AbstractCharacterSerializer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<DestroyTilesPair> destroyTilePairs;
  std::vector<CharactersRecipesOffset> recipeOffsets;  // one for each entry of destroyTilePairs

 private:
  void Complete(Reading&);
};

// A character that acts every few turns.
class CharacterTurnSerializer : public AbstractCharacterSerializer {
 public:
  static void Describe(ClassDescription& is);

  int repeatActionInvokeMaxTimes = 0;
  int waitNturnsBeforeFirstActionInvocation = 0;
  int doActionAfterTurns = 0;
};

// The characters of a board.
class BoardCharacters : public std::vector<std::shared_ptr<const AbstractCharacterSerializer>> {};

template <>
struct Value<BoardCharacters> {
  static const ValueKind KIND;
};

// Registers the classes of characters, so that the configuration can refer to them by name.
void RegisterCharacterSerializers();

}  // namespace qv
