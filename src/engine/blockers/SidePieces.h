#pragma once

#include <vector>

#include "board/Match3BoardPiece.h"

namespace qv {

// The pieces above, to the right of, below and to the left of this one, as far as there are any.
inline std::vector<Match3BoardPiece*> SidePieces(const AbstractBoardPiece* piece) {
  std::vector<Match3BoardPiece*> sides;
  if (const auto* standard = dynamic_cast<const Match3BoardPiece*>(piece))
    for (std::size_t side : {0u, 2u, 4u, 6u})
      if (Match3BoardPiece* neighbour = standard->Neighbors()[side].Get()) sides.push_back(neighbour);
  return sides;
}

}  // namespace qv
