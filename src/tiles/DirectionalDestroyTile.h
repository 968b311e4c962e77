#pragma once

#include "platform/describe/EnumNames.h"
#include "tiles/TriggerTile.h"

namespace qv {

// The line that a tile destroys: its row, its column, or both.
enum class Direction { Horizontal, Vertical, Cross };
const EnumNames& NamesOf(Direction);

// Destroys the whole row or column that it is on.
class DirectionalDestroyTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a line tile has launched its effect.
  inline static Event<DirectionalDestroyTile&> OnAnyDirectionalTileDestroyed;

  Direction direction = Direction::Horizontal;
  // Set once this tile's line is being cleared, by this tile or by another effect. Some effects then destroy
  // the tile without setting it off.
  bool dontLaunchEffect = false;

  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

 protected:
  void TriggerTileAbility() override;
  void BeforeRemoval() override;

 private:
  void Shoot(Direction line);
};

class RowDestroyTile : public DirectionalDestroyTile {
 public:
  static void Describe(ClassDescription& is);
};

class ColumnDestroyTile : public DirectionalDestroyTile {
 public:
  static void Describe(ClassDescription& is);
  ColumnDestroyTile() { direction = Direction::Vertical; }
};

}  // namespace qv
