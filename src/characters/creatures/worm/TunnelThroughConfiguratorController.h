#pragma once

#include <vector>

#include "board/AbstractBoardController.h"
#include "board/BoardCoord.h"
#include "data/layout/ControllerInfo.h"

namespace qv {

using layout::DirectionToMoveTile;

// Enables the worm on a board. Raises an event with the entry and exit cells that the layout defines.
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
