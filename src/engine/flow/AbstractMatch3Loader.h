#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Board;

// Brings the boards of a level into the scene and says which of them is played. How a level is found is up to
// the derived classes.
class AbstractMatch3Loader : public Component {
 public:
  // Another board is played from now on.
  inline static Event<Board&> OnActiveBoardChange;

  void WhenCreated() override;

  // Loads the level that the player chose and makes its first board the active one. If it cannot be played
  // there is no active board, and LoadError says why.
  Routine LoadLevelFromBlackboard();
  // Makes the boards ready: the first one to be played, the others to be found.
  void InitializeAllAvailableBoards();

  Board* ActiveBoard() const { return activeBoard.Get(); }
  const std::vector<Ref<Board>>& Boards() const { return boards; }
  // Makes the board after the active one active, the first after the last, and returns it.
  Board* GetNextLevel();
  // Only the active board's object is active.
  void SetCurrentBoard(Board& board, bool launchEvent);

  // Why the last level could not be loaded; empty if it could.
  const std::string& LoadError() const { return loadError; }

  // The first board stays in the middle of the scene; otherwise it is parked far away.
  bool centerToPosition = true;

 protected:
  // Builds the level's boards below the engine's container and calls AddBoard for each, or sets loadError.
  virtual Routine LoadLevel() = 0;
  void AddBoard(Board& board);

  std::string loadError;

 private:
  std::vector<Ref<Board>> boards;
  Ref<Board> activeBoard;
};

}  // namespace qv
