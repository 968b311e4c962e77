#pragma once

#include "engine/matching/MatchesFinder.h"

namespace qv {

// Lets the tiles of one match go. A plain match goes tile by tile. With a bomb or a line tile in it, that one
// goes off, and the tiles that its effect will reach are left to the effect.
void DestroyMatch(const MatchesFinder::Group& match);

}  // namespace qv
