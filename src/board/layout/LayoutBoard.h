#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "board/BoardCoord.h"
#include "board/layout/LayoutTemplates.h"
#include "board/spawning/TileSpawnRule.h"
#include "data/layout/BoardInfo.h"

namespace qv {

class Match3BoardPiece;
class Random;
enum class TileGravityDirection;

namespace layout {

// Thrown to abort building a level. The message gives the reason.
struct BuildFailure : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Returns the gravity that the layout specifies for a piece. Logs an error and returns Bottom if it specifies
// none.
TileGravityDirection Gravity(const BoardPieceInfo& piece);

// A board that is being built from its layout. Resolves the layout's names and colours to templates and
// actual colours, and keeps track of the pieces created so far. Each board has one fixed mapping of colours.
class LayoutBoard {
 public:
  LayoutBoard(const BoardInfo& info, const Templates& templates, SceneObject& object, Random& colorRandom);

  const BoardInfo& info;
  SceneObject& object;
  const Templates pieceTemplates;
  const Templates tileTemplates;

  // Returns the piece of a cell, or null if the cell has none yet or is off the board.
  Match3BoardPiece* PieceAt(int row, int column) const;
  Match3BoardPiece* PieceAt(CellPos cell) const { return PieceAt(cell.Row, cell.Col); }
  void AddPiece(Match3BoardPiece& piece);
  // Aborts the build with a message that names the level, the board and the cell.
  [[noreturn]] void Refuse(const std::string& why, std::optional<BoardCoord> cell = {}) const;

  // Maps a layout colour to the actual colour. Logs an error and returns 0 if it is out of range.
  int ComputeGenericColor(int layoutColor) const;

  TileSpawnRule ToSpawnRule(const SpawnerRuleInfo& rule) const;
  // Replaces the rules in a spawner's list and sets the list as their owner.
  void FillRules(TileSpawnRule::List& list, const std::vector<SpawnerRuleInfo>& rules) const;

  // Applies the layout's properties to a piece or a tile. Only plain values can be set, and only fields that
  // the class describes.
  void ApplyProperties(Component& component, const PropertiesInfo& properties) const;

 private:
  void ApplyProperty(Component& component, const PropertyInfo& property) const;
  bool ApplySpawnData(Component& component, const TileData& tile) const;

  std::vector<int> colors;  // actual colours, indexed by layout colour - 1
  std::vector<Ref<Match3BoardPiece>> pieces;
};

}  // namespace layout
}  // namespace qv
