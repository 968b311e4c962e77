#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Board;

// Loads the boards of a level into the scene and keeps track of the active one. Derived classes determine
// where the level comes from.
class AbstractMatch3Loader : public Component {
 public:
  // Raised when another board becomes the active one.
  inline static Event<Board&> OnActiveBoardChange;

  void WhenCreated() override;

  // Loads the level that the player chose and makes its first board the active one. If the level cannot be
  // played, there is no active board and LoadError returns the reason.
  Routine LoadLevelFromBlackboard();
  // Activates every board once, and initialises the first one for play. Each of the others is initialised
  // just before it is played.
  void InitializeAllAvailableBoards();

  Board* ActiveBoard() const { return activeBoard.Get(); }
  const std::vector<Ref<Board>>& Boards() const { return boards; }
  // Makes the next board the active one and returns it. The first board follows the last.
  Board* GetNextLevel();
  // Activates the object of this board and deactivates those of all others.
  void SetCurrentBoard(Board& board, bool launchEvent);

  // Returns why the last level could not be loaded, or an empty string.
  const std::string& LoadError() const { return loadError; }

  // If false, the first board is placed far away instead of in the middle of the scene.
  bool centerToPosition = true;

 protected:
  // Builds the level's boards below the engine's boardVisualContainer and calls AddBoard for each, or sets
  // loadError.
  virtual Routine LoadLevel() = 0;
  void AddBoard(Board& board);

  std::string loadError;

 private:
  std::vector<Ref<Board>> boards;
  Ref<Board> activeBoard;
};

}  // namespace qv
