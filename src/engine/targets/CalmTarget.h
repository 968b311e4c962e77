#pragma once

namespace qv {

class AbstractBoardPiece;

// Whether a shot at this piece is not wasted: its tile rests, can be destroyed, and neither an effect nor a
// match has taken it on.
bool HoldsCalmTarget(const AbstractBoardPiece* piece);

}  // namespace qv
