#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "platform/describe/EnumNames.h"
#include "platform/object/Ref.h"

namespace qv {

class AbstractTile;
class ClassDescription;

// How an entry's fixed colour is interpreted: as a colour of the catalogue, or as one of the level's generic
// colours, which may be shuffled for each play.
enum class ColorSelectionMethod { ColorBased, Generic };
enum class GenericColorType {
  GenericColor1,
  GenericColor2,
  GenericColor3,
  GenericColor4,
  GenericColor5,
  GenericColor6,
  GenericColor7,
  Count
};
const EnumNames& NamesOf(ColorSelectionMethod);
const EnumNames& NamesOf(GenericColorType);

// One kind of tile that a rule can spawn, and how its colour is chosen.
class RuleEntry {
 public:
  RuleEntry() = default;
  explicit RuleEntry(int spawnType)
      : colorSelection(ColorSelectionMethod::ColorBased), spawnType(spawnType) {}
  RuleEntry(int spawnType, ColorSelectionMethod selection, GenericColorType color, bool randomColor)
      : colorSelection(selection), genericColor(color), randomColor(randomColor), spawnType(spawnType) {}

  static void Describe(ClassDescription& is);

  // Maps each generic colour of the level to its colour number.
  static inline std::array<int, 7> genericColors{1, 2, 3, 4, 5, 6, 7};
  // The tile types that a rule can name: the basic ones, then each special type that has been created so far.
  static inline std::vector<int> TileSpawnType{0, 1, 2, 4, 3, 5};

  Ref<AbstractTile> tileToSpawn;  // a template
  ColorSelectionMethod colorSelection = ColorSelectionMethod::Generic;
  GenericColorType genericColor = GenericColorType::GenericColor1;
  bool randomColor = true;
  // For special tiles: the number of ordinary tiles that the spawner must create before it spawns another
  // special tile in the same turn.
  int normalTilesSpawnedBeforeSpawnInSameTurn = 1;

  int RuleTileType() const;
  void SetRuleTileType(int type) { spawnType = type; }
  // Returns the colour for the next tile. If the colour is random, each call picks a new one.
  int RuleTileColor() const;
  bool IsTrigger() const;
  bool IsNotNormalNorTrigger() const;
  // Whether both entries can spawn the same tile. A random colour matches any colour.
  bool Equals(const RuleEntry& other) const;

 private:
  int spawnType = -1;  // -1 to use the template's type
};

// Decides which tile a spawner creates next, or which initial tile a cell gets. Picks one of its entries at
// random.
class TileSpawnRule {
 public:
  using List = std::vector<std::shared_ptr<TileSpawnRule>>;

  static void Describe(ClassDescription& is);

  std::vector<RuleEntry> ruleEntries;
  int numberOfExecutions = -1;  // the rule is removed from its list after this many tiles; -1 for no limit
  // If true, the code that removes initial matches must not replace the tile, because the designer wants
  // exactly this one.
  bool isTileIgnoredByAntiMatchSystems = false;
  List* ownerList = nullptr;

  // Creates the next tile. Returns null if the rule has no entries or the board has no template for the tile.
  // During board setup, the tile is initialised later. If this was the rule's last execution, the rule may no
  // longer exist when this returns.
  AbstractTile* SpawnNewTile(bool isBoardSetup);
  void EndSpawnRule();

  // Returns the entries that equal one of `others`. An entry that equals several of them is returned several
  // times.
  std::vector<RuleEntry> CompareRuleEntries(const std::vector<RuleEntry>& others) const;

  // Whether the rule has a single entry with a fixed colour.
  bool ShouldSpawnedTileIgnoreAntiMatchSystems() const;

  // Return a random colour in use on the board, or 0 if all are ignored.
  static int GetRandomTileColor();
  static int GetRandomTileColorDifferentFrom(const std::vector<int>& ignoredColors);

  // The result of the last call of SpawnNewTile.
  std::optional<RuleEntry> spawnedEntry;
  int spawnedType = -1;
  int spawnedColor = 0;
};

// A tile type with its colour.
struct TileSpawnData {
  static void Describe(ClassDescription& is);

  int toSpawnType = 0;
  int toSpawnColor = 1;
};

}  // namespace qv
