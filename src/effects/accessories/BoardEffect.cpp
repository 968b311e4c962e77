/*
 * Places a visual effect over board cells and can remove it after a delay.
 */
#include "effects/accessories/BoardEffect.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardData.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"

namespace qv {

void BoardEffect::Describe(ClassDescription& is) {
  is.Named("BoardEffect");
  is.Field("startDestroyDelay", &BoardEffect::startDestroyDelay);
}

void BoardEffect::WhenStarted() {
  // The default of -1 keeps the object. A value between -1 and 0, such as -0.5, counts as no
  // delay.
  if (startDestroyDelay > -1) Object().DestroyAfter(std::max(startDestroyDelay, 0.0f));
}

void BoardEffect::SetOnBoard(vec2 position, vec2 boardSize, bool overrideDefaultSize) {
  if (position == NONE || boardSize == NONE || !Match3Manager::IsInstanceValid()) return;
  const BoardData* board = Match3Manager::Instance()->GetBoardData();
  const AbstractBoardPiece* piece =
      board ? board->Find({static_cast<int>(position.y), static_cast<int>(position.x)}) : nullptr;
  if (!piece) return;
  if (overrideDefaultSize) Place().SetLocalScale({boardSize, 1});
  // Shifts by a quarter of the size: a 2 by 2 effect moves 0.5 right and 0.5 down from its
  // top-left piece.
  Place().SetPosition(piece->Place().Position() + vec3(boardSize.x, -boardSize.y, 0) * 0.25f);
  boardPos = position;
}

}  // namespace qv
