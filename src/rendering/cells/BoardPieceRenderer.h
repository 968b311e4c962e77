#pragma once

#include <array>

#include "board/BoardCoord.h"
#include "platform/base/Event.h"
#include "platform/base/Math.h"
#include "rendering/cells/PieceRenderer.h"

namespace qv {

class Match3BoardPiece;

// Base class for drawing a cell depending on its eight neighbours. Directions are relative to the screen,
// regardless of gravity. The neighbours are updated when the board is shown and whenever its outline changes.
class BoardPieceRenderer : public PieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  enum LinkSense { LEFT, TOP, RIGHT, BOTTOM, TOP_LEFT, TOP_RIGHT, BOTTOM_RIGHT, BOTTOM_LEFT, COUNT };
  // Returns the offset to the neighbouring cell in this direction.
  static BoardCoord GetSenseDir(LinkSense sense);

  // Raised after the neighbours have been updated.
  Event<> OnBoardPieceRendererUpdated;

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  virtual void SetColor(Color color) { rendererColor = color; }
  virtual void UpdateRenderer();

  Match3BoardPiece* BoardPiece() const { return boardPiece.Get(); }
  // Returns the neighbour in this direction as of the last update, or null if there is none.
  Match3BoardPiece* GetNearPiece(LinkSense sense) const { return nearPieces.at(sense).Get(); }
  const std::array<Ref<Match3BoardPiece>, COUNT>& NearPieces() const { return nearPieces; }
  // Returns the current neighbour in this direction, or null if there is none.
  Match3BoardPiece* FindNearPiece(LinkSense sense) const;

 protected:
  Color rendererColor = WHITE;

 private:
  Ref<Match3BoardPiece> boardPiece;
  std::array<Ref<Match3BoardPiece>, COUNT> nearPieces;
  Subscription bordersChanged;
  Subscription boardShown;
};

}  // namespace qv
