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

// How an entry's fixed colour is meant: as a colour of the catalogue, or as one of the level's own colours,
// which may be dealt out anew at each play.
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

// One kind of tile that a rule may bring, and how its colour is found.
class RuleEntry {
 public:
  RuleEntry() = default;
  explicit RuleEntry(int spawnType)
      : colorSelection(ColorSelectionMethod::ColorBased), spawnType(spawnType) {}
  RuleEntry(int spawnType, ColorSelectionMethod selection, GenericColorType color, bool randomColor)
      : colorSelection(selection), genericColor(color), randomColor(randomColor), spawnType(spawnType) {}

  static void Describe(ClassDescription& is);

  // The colours that the level plays with: slot i holds the colour number of generic colour i.
  static inline std::array<int, 7> genericColors{1, 2, 3, 4, 5, 6, 7};
  // The types that a rule can name: the plain kinds, then each special one of which a tile has been made.
  static inline std::vector<int> TileSpawnType{0, 1, 2, 4, 3, 5};

  Ref<AbstractTile> tileToSpawn;  // a template
  ColorSelectionMethod colorSelection = ColorSelectionMethod::Generic;
  GenericColorType genericColor = GenericColorType::GenericColor1;
  bool randomColor = true;
  // For special tiles: so many ordinary ones come out of the spawner before the next of these in the same
  // turn.
  int normalTilesSpawnedBeforeSpawnInSameTurn = 1;

  int RuleTileType() const;
  void SetRuleTileType(int type) { spawnType = type; }
  // A colour for the next tile; drawn anew at each call when it is random.
  int RuleTileColor() const;
  bool IsTrigger() const;
  bool IsNotNormalNorTrigger() const;
  // Both could bring the same tile: a random colour goes with any.
  bool Equals(const RuleEntry& other) const;

 private:
  int spawnType = -1;  // taken from the template when not given
};

// Says what a spawner, or an empty cell at the start, brings next: one of its entries at random.
class TileSpawnRule {
 public:
  using List = std::vector<std::shared_ptr<TileSpawnRule>>;

  static void Describe(ClassDescription& is);

  std::vector<RuleEntry> ruleEntries;
  int numberOfExecutions = -1;                   // the rule leaves its list after so many; -1 is without end
  bool isTileIgnoredByAntiMatchSystems = false;  // the designer wants exactly this tile
  List* ownerList = nullptr;

  // Makes the next tile, or nothing without entries. During the board's setup the tile is made ready later.
  // The rule may be gone afterwards, if this was its last time.
  AbstractTile* SpawnNewTile(bool isBoardSetup);
  void EndSpawnRule();

  // Its entries that equal one of these, each as often as it does.
  std::vector<RuleEntry> CompareRuleEntries(const std::vector<RuleEntry>& others) const;

  // True for one entry of a fixed colour.
  bool ShouldSpawnedTileIgnoreAntiMatchSystems() const;

  // Colours that the board plays with; 0 if none is left.
  static int GetRandomTileColor();
  static int GetRandomTileColorDifferentFrom(const std::vector<int>& ignoredColors);

  // What the last call brought.
  std::optional<RuleEntry> spawnedEntry;
  int spawnedType = -1;
  int spawnedColor = 0;
};

// One tile described by its type and colour.
struct TileSpawnData {
  static void Describe(ClassDescription& is);

  int toSpawnType = 0;
  int toSpawnColor = 1;
};

}  // namespace qv
