#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "board/AbstractTile.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/MovesController.h"

namespace qv {

using TurnAction = std::function<void()>;

// Processes the board's turns. During a frame, it only records destroyed tiles, created tiles and the
// player's moves. At the end of the frame, it processes them in a fixed order: destroyed tiles leave the
// board and are announced, the requested destroy turns run, each move goes through its phases, and new tiles
// are announced. This can take many frames. Tiles destroyed in the meantime are processed afterwards.
class Match3TurnDirector : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a move begins. Arguments: the tile that the player moved, and the one it was swapped with or
  // null. Both may already have been destroyed by their match. Subscribers call LockMoveTurn to take part in
  // the move.
  inline static Event<AbstractTile&, AbstractTile*> OnNewMove;
  // Raised when a destroyed tile has left the board. Subscribers call LockDestroyTurn to react.
  inline static Event<AbstractTile&> OnAnyTileDestroyed;
  inline static Event<AbstractTile&> OnTileCreated;

  void InitComponent() override;

  // ---- Recording what happens during the frame ----
  void NewDestroyTile(AbstractTile& tile) { tilesToDestroy.push_back(tile); }
  void NewTileCreated(AbstractTile& tile) { tilesCreated.push_back(tile); }
  void NewMove(AbstractTile& source, AbstractTile* target) { movesPool.push_back({source, target}); }

  // ---- Taking part in a turn ----
  // Runs the action after all tiles destroyed in this frame have been announced and removed from the board,
  // if the sender still exists. Actions requested during a destroy turn are never run.
  void LockDestroyTurn(Ref<Component> sender, TurnAction action) {
    destroyTurns.push_back([sender, action = std::move(action)] {
      if (sender) action();
    });
  }
  // Call this when OnNewMove is raised. Runs the action in the phase `turnType` of that move. The phase lasts
  // until the Hold passed to the action is released.
  void LockMoveTurn(Owner* sender, TurnStates turnType, int priority, MoveAction action) {
    movesController.LockMoveTurn(sender, turnType, priority, std::move(action));
  }

  // Whether moves, or destroyed or created tiles, are waiting to be processed.
  bool IsBusy() const { return !movesPool.empty() || !tilesToDestroy.empty() || !tilesCreated.empty(); }

 private:
  using Tiles = std::vector<Ref<AbstractTile>>;
  struct NewMoveData {
    Ref<AbstractTile> source;
    Ref<AbstractTile> target;
  };

  Routine CheckAllTurns();
  void HandleDestroyedTiles();
  void TakeOffTheBoard(AbstractTile& tile);
  void RunDestroyTurns();
  Routine RunMoves();
  void ReleaseDestroyedTiles();

  Tiles tilesToDestroy;
  Tiles tilesCreated;
  std::deque<NewMoveData> movesPool;  // the first one is being processed
  std::vector<TurnAction> destroyTurns;
  MovesController movesController;

  // The tiles processed in the current pass.
  Tiles destroyed;
  Tiles created;
  // Destroyed tiles whose objects are kept until the pass ends and nothing uses them any more.
  Tiles leftovers;
};

}  // namespace qv
