#pragma once

#include "engine/moves/PossibleMatch.h"

namespace qv {

// Of these moves the one that does most for the board's goals, or any of several. Nothing if there is none.
std::optional<PossibleMatch> MostUsefulOf(const std::vector<PossibleMatch>& moves);

}  // namespace qv
