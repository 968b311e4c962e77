#pragma once

namespace qv {

// The tile types that game rules refer to, with their numbers in the tile-type catalogue.
namespace TileKind {
inline constexpr int NORMAL = 0;
inline constexpr int BOMB = 1;
inline constexpr int COLOR_BOMB = 2;
inline constexpr int HORIZONTAL = 3;  // clears its row
inline constexpr int VERTICAL = 4;    // clears its column
inline constexpr int CRYSTAL_BOMB = 5;
inline constexpr int TIME_BOMB = 6;

constexpr bool IsDirectional(int type) { return type == HORIZONTAL || type == VERTICAL; }
}  // namespace TileKind

}  // namespace qv
