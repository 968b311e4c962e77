#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/config/Characters.h"
#include "data/levels/DestroyTilesPair.h"
#include "platform/describe/Value.h"

namespace qv {

// A rectangle of cells, its ends included.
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

// A kind or colour of tile that a character looks for.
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

// A cell that a character moves to, and how far beside it.
struct PieceCoords {
  static void Describe(ClassDescription& is);

  int row = 0;
  int col = 0;
  float horizontalOffset = 0;
  float verticalOffset = 0;
};

// ---- What some characters take from their level besides ----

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

// What is thrown at the character after which turn. The lists belong together place by place.
struct ThrowGraphicAtCharacterSerializer {
  struct Parameter {
    static void Describe(ClassDescription& is);

    float vector_x = 0;
    float vector_y = 0;
    float vector_z = 0;
  };

  static void Describe(ClassDescription& is);

  std::vector<int> turns;
  std::vector<std::string> actions;  // so far always "SetOffset"
  std::vector<Parameter> parameters;

 private:
  void DropUnknownActions(Reading& reading);
};

// ---- The characters ----

// A character as a level places it on a board. Its class follows from the configuration's entry of the same
// name.
class AbstractCharacterSerializer {
 public:
  static void Describe(ClassDescription& is);
  virtual ~AbstractCharacterSerializer() = default;

  // Takes over what the configuration says of this character.
  void LoadCharacterInfo(const CharacterInfo& info);

  std::string prefab = "MurKothWorm";
  int position = 0;
  bool isInmortal = false;
  int hits = 0;
  int tileColor = 0;
  int maxActionsExecutions = -1;  // without end
  bool invokeOnStableBoard = true;
  bool actsAlone = true;
  int priority = 0;

  // Each of these holds only if it is switched on.
  bool selectTargetIsActive = false;
  bool moveCharactersAroundIsActive = false;
  bool throwGraphicAtCharacterIsActive = false;
  bool expandBoardIsActive = false;
  CharactersSelectTargetSerializer characterSelectTarget;
  CharactersMoveCharactersAroundSerializer charactersMoveCharactersAround;
  CharactersExpandBoardSerializer characterExpandBoardSerializer;
  ThrowGraphicAtCharacterSerializer throwGraphicAtCharacterSerializer;
};

// What a difficulty adds to the number that a character collects. NOT_SET asks the configuration.
struct CharactersRecipesOffset {
  static constexpr int NOT_SET = -999;
  static void Describe(ClassDescription& is);

  int mediumOffset = NOT_SET;
  int hardOffset = NOT_SET;
};

// Goes away once it has collected so many tiles of one kind.
class CharacterCollectSerializer : public AbstractCharacterSerializer {
 public:
  static void Describe(ClassDescription& is);

  DestroyTilesPair destroyTilePair;
  CharactersRecipesOffset recipeOffset;

 private:
  void Complete(Reading&);
};

// The same with several kinds.
class CharacterMultipleCollectSerializer : public AbstractCharacterSerializer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<DestroyTilesPair> destroyTilePairs;
  std::vector<CharactersRecipesOffset> recipeOffsets;  // one for each

 private:
  void Complete(Reading&);
};

// Acts every few turns.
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

// The only classes that the configuration can name for a character.
void RegisterCharacterSerializers();

}  // namespace qv
