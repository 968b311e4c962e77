#include "levelflow/targets/AbstractAISearch.h"

#include "core/collections/ListExtensions.h"
#include "engine/targets/CalmTarget.h"
#include "platform/object/World.h"

namespace qv {

bool AbstractAISearch::IsValidTarget(const AbstractBoardPiece* piece) const { return HoldsCalmTarget(piece); }

AbstractAISearch::Pieces AbstractAISearch::ValidOnes(Pieces pieces) const {
  std::erase_if(pieces, [this](const AbstractBoardPiece* piece) { return !IsValidTarget(piece); });
  return pieces;
}

AbstractAISearch::Pieces AbstractAISearch::Shuffled(Pieces pieces) {
  Shuffle(pieces, World::Current().random);
  return pieces;
}

}  // namespace qv
