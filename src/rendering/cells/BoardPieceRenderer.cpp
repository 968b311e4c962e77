/*
 * Each update reads the eight neighbours from the board into a cache and then raises an event.
 * Overrides of UpdateRenderer call this base version first, so that GetNearPiece returns current
 * cells while they draw.
 */
#include "rendering/cells/BoardPieceRenderer.h"

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"

namespace qv {

void BoardPieceRenderer::Describe(ClassDescription& is) { is.Named("BoardPieceRenderer"); }

void BoardPieceRenderer::WhenCreated() { boardPiece = Object().FindInParents<Match3BoardPiece>(); }

void BoardPieceRenderer::WhenEnabled() {
  bordersChanged =
      Match3BoardRenderer::OnBordersNeedRecalculation.Subscribe(this, [this] { UpdateRenderer(); });
  boardShown = Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { UpdateRenderer(); });
}

// Enabling the component again doesn't update the neighbours by itself, so they can be out of date
// until the next of the two events.
void BoardPieceRenderer::WhenDisabled() {
  bordersChanged.End();
  boardShown.End();
}

void BoardPieceRenderer::UpdateRenderer() {
  for (int sense = 0; sense < COUNT; ++sense)
    nearPieces[static_cast<std::size_t>(sense)] = FindNearPiece(static_cast<LinkSense>(sense));
  OnBoardPieceRendererUpdated();
}

BoardCoord BoardPieceRenderer::GetSenseDir(LinkSense sense) {
  // Offsets are row first, then column, in the order of LinkSense. For example, TOP_RIGHT of row
  // 3, column 4 is row 2, column 5.
  static constexpr std::array<BoardCoord, COUNT> OFFSETS{
      {{0, -1}, {-1, 0}, {0, 1}, {1, 0}, {-1, -1}, {-1, 1}, {1, 1}, {1, -1}}};
  return sense < COUNT ? OFFSETS[sense] : BoardCoord();
}

Match3BoardPiece* BoardPieceRenderer::FindNearPiece(LinkSense sense) const {
  const BoardData* board = boardPiece ? boardPiece->GetBoardData() : nullptr;
  if (!board) return nullptr;
  const BoardCoord place = boardPiece->BoardPosition() + GetSenseDir(sense);
  // Cells at the rim lead outside the board: LEFT of column 0 would be column -1.
  if (!place.IsValid(board->numColumns, board->numRows)) return nullptr;
  return dynamic_cast<Match3BoardPiece*>(board->At(place));
}

}  // namespace qv
