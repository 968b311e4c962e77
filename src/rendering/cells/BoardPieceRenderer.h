#pragma once

#include <array>

#include "board/BoardCoord.h"
#include "platform/base/Event.h"
#include "platform/base/Math.h"
#include "rendering/cells/PieceRenderer.h"

namespace qv {

class Match3BoardPiece;

// A cell's drawing that knows the eight cells around it as they lie on the screen, whatever their gravity.
// It looks at them when the board is shown and whenever the board's outline changes.
class BoardPieceRenderer : public PieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  enum LinkSense { LEFT, TOP, RIGHT, BOTTOM, TOP_LEFT, TOP_RIGHT, BOTTOM_RIGHT, BOTTOM_LEFT, COUNT };
  // The step that leads there.
  static BoardCoord GetSenseDir(LinkSense sense);

  // The neighbours have been looked at anew.
  Event<> OnBoardPieceRendererUpdated;

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  virtual void SetColor(Color color) { rendererColor = color; }
  virtual void UpdateRenderer();

  Match3BoardPiece* BoardPiece() const { return boardPiece.Get(); }
  // The neighbour in this direction as it was at the last look; null where there is none.
  Match3BoardPiece* GetNearPiece(LinkSense sense) const { return nearPieces.at(sense).Get(); }
  const std::array<Ref<Match3BoardPiece>, COUNT>& NearPieces() const { return nearPieces; }
  // The neighbour as it is now.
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
