#pragma once

#include <gtest/gtest.h>

#include <array>
#include <string>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"

namespace qv {

// Returns the type and colour of each tile as text. "!" marks a tile that cannot be swapped, "#" a blocked
// cell.
inline std::string PictureOf(const BoardData& board) {
  std::string picture;
  for (const AbstractBoardPiece* any : board.GetAllPiecesInBoard()) {
    const auto& piece = dynamic_cast<const Match3BoardPiece&>(*any);
    const AbstractTile* tile = piece.Tile();
    std::string word = piece.IsEmpty() ? "" : "_";
    if (tile) word = Format("{}:{}{}", tile->tileType, tile->tileColor, tile->IsUserMoveable() ? "" : "!");
    if (piece.IsBlocked()) word += "#";
    word.resize(7, ' ');
    picture += (piece.BoardPosition().col == 0 ? "\n" : "") + word;
  }
  return picture;
}

// Returns a tile that is at rest although it could fall, even if only through holes. Null if there is none.
inline const AbstractTile* FindHangingTile(const BoardData& board) {
  // One step in each direction, in the order of TileGravityDirection.
  constexpr std::array<BoardCoord, 4> WAYS{{{0, -1}, {-1, 0}, {0, 1}, {1, 0}}};
  for (const AbstractTile* tile : board.GetAllTilesInBoard()) {
    const auto& piece = dynamic_cast<const Match3BoardPiece&>(*tile->BoardPiece());
    const BoardCoord way = WAYS.at(static_cast<std::size_t>(piece.gravityDirection));
    const auto next = [&](BoardCoord place) {
      return dynamic_cast<const Match3BoardPiece*>(board.Find(place + way));
    };
    const Match3BoardPiece* below = next(tile->Position());
    while (below && below->IsEmpty() && below->CanBeLink() && !below->isTunnelPiece)
      below = next(below->BoardPosition());
    if (tile->Can(TileAbility::FALL) && !piece.IsBlocked() && below && !below->IsEmpty() && !below->Tile() &&
        !below->IsBlocked() && below->AllowTileFalling())
      return tile;
  }
  return nullptr;
}

// Fails the test if the board is reported as stable while a tile could still fall.
class HangingTileWatch {
 public:
  HangingTileWatch() {
    Match3Logic::OnStableBoard.Subscribe(&watching, [] {
      const BoardData& board = *Match3Manager::Instance()->GetBoardData();
      if (const AbstractTile* hanging = FindHangingTile(board))
        ADD_FAILURE() << hanging->Position().ToString()
                      << " could still fall, but the board is reported as stable" << PictureOf(board);
    });
  }

 private:
  Owner watching;
};

}  // namespace qv
