/*
 * Adds the board's component classes to the shared component registry, the same one that
 * LayoutBoard searches by class name; a class that is not added there cannot be found by such a
 * search.
 */
#include "board/RegisterBoard.h"

#include "board/Board.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/layout/MultiBoardLevel.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterBoard() {
  ClassRegistry<Component>::All()
      .Add<Board>()
      .Add<BoardData>()
      .Add<Match3BoardRenderer>()
      .Add<MultiBoardLevel>()
      .Add<NormalBoardPiece>()
      .Add<NormalEmptyBoardPiece>()
      .Add<EmptyBoardPiece>()
      .Add<CharacterEmptyBoardPiece>();

  // Not used by the game's content yet.
  ClassRegistry<Component>::All().Add<NormalEmptyTileBoardPiece>().Add<DropGoalBoardPiece>();
}

}  // namespace qv
