#include "engine/matching/MatchDestruction.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

using Tiles = std::vector<AbstractTile*>;

bool IsBomb(const AbstractTile* tile) { return tile->tileType == TileKind::BOMB; }
bool IsDirectional(const AbstractTile* tile) { return TileKind::IsDirectional(tile->tileType); }

// Whether a line tile of this type at `from` also destroys the tile at `place`.
bool IsOnLine(int lineType, BoardCoord from, BoardCoord place) {
  return lineType == TileKind::VERTICAL ? place.col == from.col : place.row == from.row;
}

void DestroyAroundBomb(const Tiles& match, const AbstractTile& bomb) {
  const BoardCoord center = bomb.Position();
  for (AbstractTile* tile : match) {
    const BoardCoord offset = tile->Position() - center;
    const bool isInReach = std::abs(offset.row) <= 1 && std::abs(offset.col) <= 1;
    if (IsBomb(tile) || !isInReach) tile->Destroy();
  }
}

// If there are several line tiles, the one that the player touched is triggered first. Line tiles of the same
// type on its line are skipped, because its effect destroys them.
void DestroyAlongLine(Tiles match, const AbstractTile& trigger) {
  const int triggerType = trigger.tileType;
  const BoardCoord triggerPlace = trigger.Position();
  auto touched = std::find_if(match.begin(), match.end(), [](auto* tile) { return tile->wasTappedFirst; });
  if (touched != match.end()) std::rotate(match.begin(), touched, touched + 1);

  const AbstractTile* first = nullptr;
  BoardCoord firstPlace;
  for (AbstractTile* tile : match) {
    if (!IsDirectional(tile)) {
      if (!IsOnLine(triggerType, triggerPlace, tile->Position())) tile->Destroy();
    } else if (!first) {
      first = tile;
      firstPlace = tile->Position();
      tile->Destroy();
    } else if (tile->tileType != first->tileType ||
               !IsOnLine(first->tileType, firstPlace, tile->Position())) {
      tile->Destroy();
    }
  }
}

}  // namespace

void DestroyMatch(const MatchesFinder::Group& match) {
  Tiles tiles;
  for (const Ref<AbstractTile>& tile : match)
    if (tile) tiles.push_back(tile.Get());
  auto trigger = std::find_if(tiles.begin(), tiles.end(),
                              [](auto* tile) { return IsBomb(tile) || IsDirectional(tile); });
  if (trigger == tiles.end())
    for (AbstractTile* tile : tiles) tile->Destroy();
  else if (IsBomb(*trigger))
    DestroyAroundBomb(tiles, **trigger);
  else
    DestroyAlongLine(tiles, **trigger);
}

}  // namespace qv
