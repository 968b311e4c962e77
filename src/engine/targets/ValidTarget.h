#pragma once

namespace qv {

class AbstractBoardPiece;

// Whether it makes sense to shoot at this piece: its tile is at rest, can be destroyed, and is not yet
// claimed by an effect or a match.
bool HasValidTarget(const AbstractBoardPiece* piece);

}  // namespace qv
