#pragma once

#include "board/spawning/TileSpawnRule.h"
#include "platform/object/Component.h"

namespace qv {

// Something below a board that takes part in a level's rules: spawners of special tiles, cages, regrowing
// blockers. The board makes all of them ready.
class AbstractBoardController : public Component {
 public:
  // Before the board's pieces stand in the grid.
  virtual void InitComponentPreLevel() {}
  // After the board has been built and holds its first tiles.
  virtual void InitComponent() {}
};

// Brings new tiles into one piece of a board.
class AbstractTileSpawner : public Component {
 public:
  virtual void InitComponent() = 0;
  // The piece is taken out of play: nothing more may come.
  virtual void MarkDestroying() = 0;

  // ---- Filled from the layout ----
  bool canSpawnMissionTiles = true;
  TileSpawnRule::List firstTimeSpawnRules;  // used first, each once
  TileSpawnRule::List tileSpawnRules;       // used in turn afterwards
};

}  // namespace qv
