#pragma once

#include <unordered_map>

#include "board/TileLock.h"
#include "platform/animate/Tween.h"
#include "platform/object/Ref.h"

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// All that one effect keeps still while it works: pieces that no tile falls into, tiles that cannot do some
// things, and the trembling of those that are about to go. Each is given back with it, however the effect
// ends.
class BoardFreeze {
 public:
  explicit BoardFreeze(Owner& holder) : holder(holder) {}

  // No tile falls in any more. Harmless for a piece that is closed already.
  void Close(Match3BoardPiece& piece);

  // Takes these abilities from a tile, in place of those that this effect took from it before.
  void Lock(AbstractTile& tile, std::initializer_list<TileAbility> abilities);
  void Release(AbstractTile& tile);
  void ReleaseTiles() { tiles.clear(); }

  // Lets the tile's drawing tremble about its place until it is calmed.
  void Tremble(AbstractTile& tile, float stepSeconds, float radius, float delay = 0);
  void Calm(AbstractTile& tile);

  void GiveBack();

 private:
  Owner& holder;
  std::unordered_map<Ref<Match3BoardPiece>, Hold> pieces;
  std::unordered_map<Ref<AbstractTile>, TileLock> tiles;
  std::unordered_map<Ref<AbstractTile>, Tween> trembling;
};

}  // namespace qv
