#pragma once

namespace qv {

// Registers the board components that content can use.
void RegisterBoard();

}  // namespace qv
