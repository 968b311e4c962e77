#pragma once

#include "board/spawning/TileSpawnRule.h"
#include "platform/object/Component.h"

namespace qv {

// Base class for board components that add rules to a board, such as spawners of special tiles, cages and
// regrowing blockers. The board initialises them.
class AbstractBoardController : public Component {
 public:
  // Called before the board's pieces are added to the grid.
  virtual void InitComponentPreLevel() {}
  // Called once the board has been built and filled with its initial tiles.
  virtual void InitComponent() {}
};

// Spawns new tiles into one piece of a board.
class AbstractTileSpawner : public Component {
 public:
  virtual void InitComponent() = 0;
  // Stops spawning because the piece is being removed from the board.
  virtual void MarkDestroying() = 0;

  // ---- Set from the layout ----
  bool canSpawnMissionTiles = true;
  TileSpawnRule::List firstTimeSpawnRules;  // each is used once, before tileSpawnRules
  TileSpawnRule::List tileSpawnRules;       // used in rotation afterwards
};

}  // namespace qv
