#pragma once

namespace qv {

// Registers the tile classes so that content can use them.
void RegisterTiles();

}  // namespace qv
