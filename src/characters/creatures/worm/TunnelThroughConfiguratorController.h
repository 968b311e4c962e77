#pragma once

#include <vector>

#include "board/AbstractBoardController.h"
#include "board/BoardCoord.h"
#include "data/layout/ControllerInfo.h"

namespace qv {

using layout::DirectionToMoveTile;

// Opens a board to the worm, and tells where its layout would have the worm come and go.
class TunnelThroughConfiguratorController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  using Cells = std::vector<BoardCoord>;
  inline static Event<const Cells&, const Cells&, DirectionToMoveTile> OnTunnelThroughBoardEntryExitPiecesSet;

  Cells entryBoardPieces;
  Cells exitBoardPieces;
  DirectionToMoveTile direction = DirectionToMoveTile::None;

  void TakeFromLayout(const layout::ControllerInfo& info);
  void InitComponent() override {
    OnTunnelThroughBoardEntryExitPiecesSet(entryBoardPieces, exitBoardPieces, direction);
  }
  void SwapLists() { entryBoardPieces.swap(exitBoardPieces); }
};

}  // namespace qv
