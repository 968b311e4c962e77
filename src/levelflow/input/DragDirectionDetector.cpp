#include "levelflow/input/DragDirectionDetector.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "levelflow/input/QVTileSwitchInput.h"

namespace qv {

namespace {

struct Way {
  vec2 way;
  LinkType link;
};

// The angle ranges of adjacent directions overlap. The first match in this order wins.
constexpr Way WAYS[] = {{{0, 1}, LinkType::Top},     {{1, 1}, LinkType::TopRight},
                        {{1, 0}, LinkType::Right},   {{1, -1}, LinkType::BottomRight},
                        {{0, -1}, LinkType::Bottom}, {{-1, -1}, LinkType::BottomLeft},
                        {{-1, 0}, LinkType::Left},   {{-1, 1}, LinkType::TopLeft}};

}  // namespace

void DragDirectionDetector::Init(AbstractTile& tile, bool allowDiagonalWays) {
  Destroy();
  startedTile = tile;
  allowDiagonals = allowDiagonalWays;
  dragged = QVTileSwitchInput::OnTileDragged.Subscribe(&listener, [this](AbstractTile& moved, vec2 way) {
    if (&moved != startedTile.Get()) return;
    if (AbstractBoardPiece* piece = GetBoardPieceByDragVector(moved.BoardPiece(), way))
      OnDirectionDetected(*piece);
  });
}

AbstractBoardPiece* DragDirectionDetector::GetBoardPieceByDragVector(AbstractBoardPiece* piece,
                                                                     vec2 way) const {
  const auto* from = dynamic_cast<const Match3BoardPiece*>(piece);
  if (!from || way == vec2(0)) return nullptr;
  // Add a small tolerance, so that a drag exactly between two directions still matches one of them.
  const float reach = std::cos(glm::radians((allowDiagonals ? 30.0f : 45.0f) + 0.001f));
  for (const Way& each : WAYS) {
    const bool isDiagonal = each.way.x != 0 && each.way.y != 0;
    if (isDiagonal && !allowDiagonals) continue;
    if (glm::dot(glm::normalize(way), glm::normalize(each.way)) >= reach) return from->GetLink(each.link);
  }
  return nullptr;
}

}  // namespace qv
