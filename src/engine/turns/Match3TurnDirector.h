#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "board/AbstractTile.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/MovesController.h"

namespace qv {

using TurnAction = std::function<void()>;

// The clock of the board's turns. During a frame, tiles that are destroyed or made and moves that the player
// has made are only noted here. At the end of the frame they are worked through in a fixed order: destroyed
// tiles leave the board and are announced, those who asked for it act on that, each move goes through its
// phases, new tiles are announced.
class Match3TurnDirector : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // A move begins: the tile that the player moved, and the one it was swapped with, if any. Both may have
  // been destroyed by their match. Listeners ask for their turn in the move with LockMoveTurn.
  inline static Event<AbstractTile&, AbstractTile*> OnNewMove;
  // A destroyed tile has left the board. Listeners ask for their turn with LockDestroyTurn.
  inline static Event<AbstractTile&> OnAnyTileDestroyed;
  inline static Event<AbstractTile&> OnTileCreated;

  void InitComponent() override;

  // ---- What happens during the frame ----
  void NewDestroyTile(AbstractTile& tile) { tilesToDestroy.push_back(tile); }
  void NewTileCreated(AbstractTile& tile) { tilesCreated.push_back(tile); }
  void NewMove(AbstractTile& source, AbstractTile* target) { movesPool.push_back({source, target}); }

  // ---- Taking part in a turn ----
  // Runs the action when all of this frame's destroyed tiles have been announced and are off the board, if
  // its sender is still there. Asked for by such an action, it never runs.
  void LockDestroyTurn(Ref<Component> sender, TurnAction action) {
    destroyTurns.push_back([sender, action = std::move(action)] {
      if (sender) action();
    });
  }
  // Runs the action in this phase of the move that begins, and keeps the phase until the hold that it is
  // given is gone.
  void LockMoveTurn(Owner* sender, TurnStates turnType, int priority, MoveAction action) {
    movesController.LockMoveTurn(sender, turnType, priority, std::move(action));
  }

  // True while moves, destroyed or created tiles wait to be worked through.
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
  std::deque<NewMoveData> movesPool;  // the first is the one that runs
  std::vector<TurnAction> destroyTurns;
  MovesController movesController;

  // What the present pass works through.
  Tiles destroyed;
  Tiles created;
  // Destroyed tiles whose objects are still there: for the rest of the pass, or until nobody works with them
  // any more.
  Tiles leftovers;
};

}  // namespace qv
