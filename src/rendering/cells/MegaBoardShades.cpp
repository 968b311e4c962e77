#include "rendering/cells/MegaBoardShades.h"

#include <algorithm>
#include <cmath>

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "levelflow/megaboard/MegaBoardLevel.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "rendering/cells/BackgroundBoardPieceRenderer.h"

namespace qv {

namespace {

constexpr float ROD_END = 0.18f;  // how far the rods extend beyond the board's outline

enum Axis { X, Y };

bool HasCell(const BoardData& board, ivec2 cell) {
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(board.Find({cell.y, cell.x}));
  return !BackgroundBoardPieceRenderer::IsEmpty(piece);
}

// Returns the range of existing cells in a row (along X) or column, as the first cell and one past the last.
// Only checks the cells from ends.x up to but excluding ends.y. If none of them exist, the result has x > y.
vec2 CellsInLine(const BoardData& board, Axis along, float line, ivec2 ends) {
  const int lastLine = (along == X ? board.numRows : board.numColumns) - 1;
  ivec2 cell(std::clamp(static_cast<int>(std::round(line)), 0, lastLine));
  vec2 found(ends.y, ends.x);
  for (cell[along] = ends.x; cell[along] < ends.y; ++cell[along])
    if (HasCell(board, cell)) found = {std::min<float>(found.x, cell[along]), cell[along] + 1};
  return found;
}

}  // namespace

void MegaBoardShades::Describe(ClassDescription& is) {
  is.Named("MegaBoardShades");
  is.Field("shades", &MegaBoardShades::shades);
  is.Field("rods", &MegaBoardShades::rods);
}

void MegaBoardShades::EachLateFrame() {
  if (!isBuilt) return;
  const BoardData& board = *Object().FindInParents<BoardData>();
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  const vec2 cell(spacing.horizTileDistance, -spacing.vertTileDistance);
  const vec2 window(Object().FindInParents<MegaBoardLevel>()->WindowSize());
  // The number of columns and rows before and after the board's window.
  const vec2 before = vec2(board.Place().ToLocal(Place().Position())) / cell;
  const vec2 after = vec2(board.numColumns, board.numRows) - window - before;

  const struct {
    Axis along;
    vec2 corner;
    float line, beyond;
  } sides[]{{Y, {0, 0}, before.x - 1, before.x},
            {X, {0, 0}, before.y - 1, before.y},
            {Y, {window.x, 0}, before.x + window.x, after.x},
            {X, {0, window.y}, before.y + window.y, after.y}};
  for (std::size_t index = 0; const auto& side : sides) {
    SpriteRenderer &shade = *shades.at(index), &rod = *rods.at(index);
    ++index;
    const float first = std::round(before[side.along]);
    const vec2 cells = CellsInLine(board, side.along, side.line, {first, first + window[side.along]}) - first;
    vec2 middle = side.corner;
    middle[side.along] = (cells.x + cells.y) / 2;
    shade.Object().SetActive(side.beyond > 0.01f && cells.x < cells.y);
    shade.Place().SetLocalPosition({(middle - 0.5f) * cell, 0});
    shade.size = {(cells.y - cells.x) * cell.x, std::min(side.beyond, 1.0f)};
    rod.Object().SetActive(side.beyond > rod.Place().LocalPosition().y);
    rod.size.x = shade.size.x + 2 * ROD_END;
  }
}

}  // namespace qv
