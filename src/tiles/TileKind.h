#pragma once

namespace qv {

// The numbers by which the tile-type catalogue knows the tiles that the rules of play speak of.
namespace TileKind {
inline constexpr int NORMAL = 0;
inline constexpr int BOMB = 1;
inline constexpr int COLOR_BOMB = 2;
inline constexpr int HORIZONTAL = 3;  // destroys its row
inline constexpr int VERTICAL = 4;    // destroys its column
inline constexpr int CRYSTAL_BOMB = 5;
inline constexpr int TIME_BOMB = 6;

constexpr bool IsDirectional(int type) { return type == HORIZONTAL || type == VERTICAL; }
}  // namespace TileKind

}  // namespace qv
