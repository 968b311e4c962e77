/*
 * Provides the filter and the shuffle that searches chain on their lists of pieces.
 */
#include "levelflow/targets/AbstractAISearch.h"

#include "core/collections/ListExtensions.h"
#include "engine/targets/ValidTarget.h"
#include "platform/object/World.h"

namespace qv {

bool AbstractAISearch::IsValidTarget(const AbstractBoardPiece* piece) const { return HasValidTarget(piece); }

AbstractAISearch::Pieces AbstractAISearch::FilterValid(Pieces pieces) const {
  // Calls the virtual IsValidTarget, so a subclass's override decides which pieces stay.
  std::erase_if(pieces, [this](const AbstractBoardPiece* piece) { return !IsValidTarget(piece); });
  return pieces;
}

AbstractAISearch::Pieces AbstractAISearch::Shuffled(Pieces pieces) {
  Shuffle(pieces, World::Current().random);
  return pieces;
}

}  // namespace qv
