#pragma once

namespace qv {

// What all lessons stand on, and those outside of the board.
void RegisterFirstSteps();

}  // namespace qv
