#pragma once

namespace qv {

// Makes the kinds of tile known to content.
void RegisterTiles();

}  // namespace qv
