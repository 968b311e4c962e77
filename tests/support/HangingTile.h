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

// Kind and colour of each tile; "!" marks one that cannot be swapped, "#" a blocked cell.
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

// A tile at rest over room for it, however many holes lie between; null if there is none.
inline const AbstractTile* FindHangingTile(const BoardData& board) {
  constexpr std::array<BoardCoord, 4> WAYS{{{0, -1}, {-1, 0}, {0, 1}, {1, 0}}};  // as TileGravityDirection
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

// Fails the test when a board is said to be calm while a tile hangs in the air.
class HangingTileWatch {
 public:
  HangingTileWatch() {
    Match3Logic::OnStableBoard.Subscribe(&watching, [] {
      const BoardData& board = *Match3Manager::Instance()->GetBoardData();
      if (const AbstractTile* hanging = FindHangingTile(board))
        ADD_FAILURE() << hanging->Position().ToString() << " hangs in the air" << PictureOf(board);
    });
  }

 private:
  Owner watching;
};

}  // namespace qv
