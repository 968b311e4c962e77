/*
 * Looks up the detector's tile and piece afresh on its own object at each call, so the answers
 * follow components that come and go.
 */
#include "effects/base/DestroyEffectDetector.h"

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "platform/describe/Describe.h"

namespace qv {

void DestroyEffectDetector::Describe(ClassDescription& is) { is.Named("DestroyEffectDetector"); }

AbstractTile* DestroyEffectDetector::Tile() const { return Object().Find<AbstractTile>(); }

AbstractBoardPiece* DestroyEffectDetector::Piece() const { return Object().Find<AbstractBoardPiece>(); }

}  // namespace qv
