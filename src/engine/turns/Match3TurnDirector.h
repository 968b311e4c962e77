#pragma once

#include <functional>
#include <vector>

#include "engine/flow/Match3Manager.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractTile;
class GravityStepsController;
class MovesController;

// The phases of a move, in the order in which they run.
enum class TurnStates { PreBasic, Basic, PosBasic, Lose };

using TurnAction = std::function<void()>;

// What somebody wants to do in a turn.
struct Turn {
  TurnStates turnType;
  int priority;  // the lower runs first within its phase
  TurnAction action;
};

// The clock of the board's turns. During a frame, tiles that are destroyed or made and moves that the player has made are
// only noted here. At the end of the frame they are worked through in a fixed order: destroyed tiles leave the board and are
// announced, those who asked for it act on that, each move goes through its four phases, new tiles are announced.
class Match3TurnDirector : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // A move begins: the tile that the player moved, and the one it was swapped with, if any. Listeners ask for their turn
  // in it with LockMoveTurn.
  inline static Event<AbstractTile&, AbstractTile*> OnNewMove;
  // A destroyed tile has left the board. Listeners ask for their turn with LockDestroyTurn.
  inline static Event<AbstractTile&> OnAnyTileDestroyed;
  inline static Event<AbstractTile&> OnTileCreated;

  void InitComponent() override;

  void NewDestroyTile(AbstractTile& tile);
  void NewTileCreated(AbstractTile& tile);
  void NewMove(AbstractTile& source, AbstractTile* target);

  // Runs the action when all of this frame's destroyed tiles have been announced.
  void LockDestroyTurn(TurnAction action);
  // Runs the action in this phase of the move that begins, and keeps the phase until the hold that it is given is gone.
  void LockMoveTurn(Owner* sender, TurnStates turnType, int priority, std::function<void(Hold phase)> action);

  // True while moves, destroyed or created tiles wait to be worked through.
  bool IsBusy() const;
};

}  // namespace qv
