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

// Ends the build of a level; says why.
struct BuildFailure : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Where the layout lets the tiles of this piece fall; down, with a line in the log, if it does not say.
TileGravityDirection Gravity(const BoardPieceInfo& piece);

// A board while it is made from its layout: which template and which colour stands behind what the layout
// says, and the pieces made so far. One board keeps to one exchange of colours.
class LayoutBoard {
 public:
  LayoutBoard(const BoardInfo& info, const Templates& templates, SceneObject& object, Random& colorChance);

  const BoardInfo& info;
  SceneObject& object;
  const Templates pieceTemplates;
  const Templates tileTemplates;

  // The piece of a cell; null for a cell that has none yet or lies off the board.
  Match3BoardPiece* PieceAt(int row, int column) const;
  Match3BoardPiece* PieceAt(CellPos cell) const { return PieceAt(cell.Row, cell.Col); }
  void AddPiece(Match3BoardPiece& piece);
  // Ends the build, and names the level, the board and the cell.
  [[noreturn]] void Refuse(const std::string& why, std::optional<BoardCoord> cell = {}) const;

  // The colour that a colour of the layout has in this game; 0, with a line in the log, if it has none.
  int ComputeGenericColor(int layoutColor) const;

  TileSpawnRule ToSpawnRule(const SpawnerRuleInfo& rule) const;
  // Fills a spawner's list, to which the rules then belong.
  void FillRules(TileSpawnRule::List& list, const std::vector<SpawnerRuleInfo>& rules) const;

  // Sets what the layout says of a piece or a tile. Only plain values can be set, and only those that the
  // class describes.
  void ApplyProperties(Component& component, const PropertiesInfo& properties) const;

 private:
  void ApplyProperty(Component& component, const PropertyInfo& property) const;
  bool ApplySpawnData(Component& component, const TileData& tile) const;

  std::vector<int> colors;  // of the layout's colours from 1 on
  std::vector<Ref<Match3BoardPiece>> pieces;
};

}  // namespace layout
}  // namespace qv
