#pragma once

#include <vector>

#include "board/AbstractBoardController.h"
#include "engine/turns/MovesController.h"
#include "platform/object/World.h"

namespace qv {

class BoardData;

// Lets blockers come back on one board. It counts each move in one of the move's phases, and acts when the
// board has come to rest. It listens from the moment its board is made ready until that board is done.
class GrowthController : public AbstractBoardController {
 public:
  void InitComponent() override;

 protected:
  explicit GrowthController(TurnStates phase) : phase(phase) {}

  // Asked when a move begins.
  virtual bool CountsThisMove() const { return true; }
  virtual void OnNewMove() = 0;
  virtual void HandleOnStableBoard() = 0;

  BoardData& Data() const;
  // Any one of these, which must not be none.
  template <class T>
  const T& RandomPick(const std::vector<T>& list) const {
    return GetWorld().random.AnyOf(list);
  }

  Owner listening;

 private:
  TurnStates phase;
};

}  // namespace qv
