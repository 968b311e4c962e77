#pragma once

#include <unordered_map>

#include "board/TileLock.h"
#include "platform/animate/Tween.h"
#include "platform/object/Ref.h"

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// Keeps track of everything that an effect freezes: pieces closed to falling tiles, locked tiles, and tiles
// that shake before they are destroyed. DestroyEffect releases all of it however the effect ends.
class BoardFreeze {
 public:
  explicit BoardFreeze(Owner& holder) : holder(holder) {}

  // Stops tiles from falling into the piece. Does nothing if this effect has already closed it.
  void Close(Match3BoardPiece& piece);

  // Locks these abilities of a tile. Replaces any lock that this effect already has on it.
  void Lock(AbstractTile& tile, std::initializer_list<TileAbility> abilities);
  void Release(AbstractTile& tile);
  void ReleaseTiles() { tiles.clear(); }

  // Shakes the tile's model around its position until StopShaking is called.
  void StartShaking(AbstractTile& tile, float stepSeconds, float radius, float delay = 0);
  void StopShaking(AbstractTile& tile);

  void ReleaseAll();

 private:
  Owner& holder;
  std::unordered_map<Ref<Match3BoardPiece>, Hold> pieces;
  std::unordered_map<Ref<AbstractTile>, TileLock> tiles;
  std::unordered_map<Ref<AbstractTile>, Tween> shaking;
};

}  // namespace qv
