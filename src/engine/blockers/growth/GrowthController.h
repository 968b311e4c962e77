#pragma once

#include <vector>

#include "board/AbstractBoardController.h"
#include "engine/turns/MovesController.h"
#include "platform/object/World.h"

namespace qv {

class BoardData;

// Base class for controllers that make blockers grow back or spread on one board. Counts moves and acts when
// the board is stable. Active from the initialisation of the board until the board is done.
class GrowthController : public AbstractBoardController {
 public:
  void InitComponent() override;

 protected:
  explicit GrowthController(TurnStates phase) : phase(phase) {}

  // Whether a move that has just begun counts. If not, OnNewMove is not called for it.
  virtual bool CountsThisMove() const { return true; }
  virtual void OnNewMove() = 0;
  virtual void HandleOnStableBoard() = 0;

  BoardData& Data() const;
  // Returns a random element. The list must not be empty.
  template <class T>
  const T& RandomPick(const std::vector<T>& list) const {
    return GetWorld().random.Pick(list);
  }

  Owner listening;

 private:
  TurnStates phase;
};

}  // namespace qv
