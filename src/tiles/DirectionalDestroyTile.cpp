#include "tiles/DirectionalDestroyTile.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardData.h"
#include "platform/describe/Describe.h"
#include "tiles/TileKind.h"

namespace qv {

const EnumNames& NamesOf(Direction) {
  static const EnumNames names{"Horizontal", "Vertical", "Cross"};
  return names;
}

void DirectionalDestroyTile::Describe(ClassDescription& is) { is.Extends<TriggerTile>(); }

void RowDestroyTile::Describe(ClassDescription& is) {
  is.Extends<DirectionalDestroyTile>();
  is.Named("RowDestroyTile");
}

void ColumnDestroyTile::Describe(ClassDescription& is) {
  is.Extends<DirectionalDestroyTile>();
  is.Named("ColumnDestroyTile");
}

void DirectionalDestroyTile::RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) {
  TriggerTile::RaiseEventTileSwitchAnimEnded(neighbour);
  // If there is no partner, the tile clears only its own line. The cross is for pairs of line tiles.
  if (!neighbour) direction = tileType == TileKind::VERTICAL ? Direction::Vertical : Direction::Horizontal;
}

void DirectionalDestroyTile::TriggerTileAbility() {
  const Direction lines = direction;
  if (lines != Direction::Vertical) Shoot(Direction::Horizontal);
  if (lines != Direction::Horizontal) Shoot(Direction::Vertical);
  OnAnyDirectionalTileDestroyed(*this);
}

void DirectionalDestroyTile::Shoot(Direction line) {
  const bool isVertical = line == Direction::Vertical;
  EffectParameters parameters;
  parameters.angle = isVertical ? 90 : 0;
  LaunchEffect(parameters);
  if (!Board() || !BoardPiece()) return;
  auto mark = [this, isVertical](AbstractBoardPiece* piece) {
    auto* other = piece ? dynamic_cast<DirectionalDestroyTile*>(piece->Tile()) : nullptr;
    if (other && other != this && other->tileType == (isVertical ? TileKind::VERTICAL : TileKind::HORIZONTAL))
      other->dontLaunchEffect = true;
  };
  if (isVertical)
    Board()->ApplyActionToColumn(Position().col, mark);
  else
    Board()->ApplyActionToRow(Position().row, mark);
}

void DirectionalDestroyTile::BeforeRemoval() {
  // A combination with a bomb is only reported by the bomb, and only if the player has moved the bomb.
  if (!theOtherTileSwitched || theOtherTileSwitched->tileType != TileKind::BOMB) TriggerTile::BeforeRemoval();
}

}  // namespace qv
