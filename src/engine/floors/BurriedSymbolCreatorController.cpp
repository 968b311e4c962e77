/*
 * Turns the symbol entries of a layout into buried symbols on the board. While the level is built,
 * FillSymbols checks the entries and groups them into alternatives; later, InitComponent draws one
 * alternative at random and creates all its symbols. Each symbol is a copy of symbolTemplate,
 * which must be set before FillSymbols handles an entry, because the size check reads its list of
 * renderers.
 */
#include "engine/floors/BurriedSymbolCreatorController.h"

#include <algorithm>
#include <map>

#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "board/layout/LayoutControllers.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Aborts building the level if a symbol is not completely covered by floor pieces or has no sprite, because
// the player could not see the goal.
void CheckBurial(const SymbolCreation& symbol, const BurriedSymbol& kind, const layout::LayoutBoard& board) {
  if (symbol.rowSize < 1 || symbol.colSize < 1 || !kind.GetRendererByRatio(symbol.rowSize, symbol.colSize))
    board.Refuse(Format("invalid symbol size: {} rows and {} columns", symbol.rowSize, symbol.colSize),
                 BoardCoord{symbol.row, symbol.col});
  for (int row = 0; row < symbol.rowSize; ++row)
    for (int column = 0; column < symbol.colSize; ++column) {
      const BoardCoord cell{symbol.row + row, symbol.col + column};
      if (!dynamic_cast<LayeredBoardPiece*>(board.PieceAt(cell.row, cell.col)))
        board.Refuse("a symbol must be covered by floors", cell);
    }
}

void FillSymbols(BurriedSymbolCreatorController& creator, const layout::ControllerInfo& info,
                 const layout::LayoutBoard& board) {
  std::map<int, SymbolList> ways;
  for (const layout::SymbolInfo& symbol : info.Symbols) {
    // The layout gives the number of further cells, so 0 means one row and 2 means three. The size
    // is cut before 1 is added, which rules out an overflow; on a board of 9 rows, 20 becomes 10,
    // which is still too large to fit, so CheckBurial refuses it.
    const SymbolCreation place{symbol.OriginRow, symbol.OriginCol,
                               std::min(symbol.VerticalSize, board.info.NumRows) + 1,
                               std::min(symbol.HorizontalSize, board.info.NumCols) + 1};
    CheckBurial(place, *creator.symbolTemplate, board);
    ways[symbol.Alternative].list.push_back(place);
  }
  // The map sorts by number, and copying it closes gaps: alternatives 2 and 5 become indices 0 and
  // 1.
  for (const auto& [number, way] : ways) creator.symbolsToCreate.push_back(way);
}

}  // namespace

void SymbolList::Describe(ClassDescription& is) { is.Field("list", &SymbolList::list); }

void BurriedSymbolCreatorController::Describe(ClassDescription& is) {
  is.Named("BurriedSymbolCreatorController");
  is.Field("symbolTemplate", &BurriedSymbolCreatorController::symbolTemplate);
  is.Field("symbolsToCreate", &BurriedSymbolCreatorController::symbolsToCreate);
}

void BurriedSymbolCreatorController::AddToLayouts() {
  using layout::ControllerInfo;
  for (const char* id : {ControllerInfo::SYMBOL_CREATOR_TOKEN, ControllerInfo::GLAIVRON_CREATOR_TOKEN})
    layout::LayoutControllers::All().Add<BurriedSymbolCreatorController>(
        id, FillSymbols, [](const ControllerInfo& info) { return !info.Symbols.empty(); });
}

void BurriedSymbolCreatorController::InitComponent() {
  if (symbolsToCreate.empty()) return LogError("{}: missing symbols", PlaceInLevel(Object()));
  // The index has to stay below the size, or at() throws in CreateAllBrivos.
  index = GetWorld().random.Range(0, static_cast<int>(symbolsToCreate.size()));
  CreateAllBrivos();
}

void BurriedSymbolCreatorController::CreateAllBrivos() {
  for (const SymbolCreation& place : symbolsToCreate.at(static_cast<std::size_t>(index)).list)
    CreateBurriedBrivo(place);
}

void BurriedSymbolCreatorController::CreateBurriedBrivo(const SymbolCreation& place) {
  const auto* builder = Object().FindInParents<Match3BoardRenderer>();
  if (!builder) return LogError("BurriedSymbol couldn't be made chuil of boardRenderer.Transform");
  // The new symbol goes below the renderer's object, since it searches its parents for the board
  // to find its cells and for the renderer to find the lose condition.
  GetWorld().Instantiate(*symbolTemplate, &builder->Object()).InitComponent(place);
}

}  // namespace qv
