#pragma once

#include "platform/describe/EnumNames.h"
#include "tiles/TriggerTile.h"

namespace qv {

// Which line a tile destroys: its row, its column, or both.
enum class Direction { Horizontal, Vertical, Cross };
const EnumNames& NamesOf(Direction);

// Destroys the line on which it stands.
class DirectionalDestroyTile : public TriggerTile {
 public:
  static void Describe(ClassDescription& is);

  // Its line has been shot.
  inline static Event<DirectionalDestroyTile&> OnAnyDirectionalTileDestroyed;

  Direction direction = Direction::Horizontal;
  // Another tile has shot along the same line already, or this one has.
  bool dontLaunchEffect = false;

  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

 protected:
  void TriggerTileAbility() override;
  void BeforeItGoes() override;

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
