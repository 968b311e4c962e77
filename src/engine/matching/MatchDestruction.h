#pragma once

#include "engine/matching/MatchesFinder.h"

namespace qv {

// Destroys the tiles of one match. A plain match is destroyed tile by tile. If the match contains a bomb or a
// line tile, that tile is triggered, and its effect destroys the tiles within its reach.
void DestroyMatch(const MatchesFinder::Group& match);

}  // namespace qv
