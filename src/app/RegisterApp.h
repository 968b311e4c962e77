#pragma once

namespace qv {

// Makes the root of the game and its services known to content.
void RegisterApp();

}  // namespace qv
