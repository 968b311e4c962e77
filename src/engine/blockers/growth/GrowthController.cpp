/*
 * Passes each move that counts to OnNewMove through a lock on the turn, taken in the phase the
 * derived class chose, and reports each stable board until the board is done.
 */
#include "engine/blockers/growth/GrowthController.h"

#include "board/BoardData.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"

namespace qv {

void GrowthController::InitComponent() {
  Match3TurnDirector::OnNewMove.Subscribe(&listening, [this](AbstractTile&, AbstractTile*) {
    if (CountsThisMove())
      Match3Manager::Instance()->match3TurnDirector->LockMoveTurn(this, phase, 0,
                                                                  [this](Hold) { OnNewMove(); });
  });
  Match3Logic::OnStableBoard.Subscribe(&listening, [this] { HandleOnStableBoard(); });
  // This subscription belongs to `this`, because its handler ends everything that `listening`
  // owns.
  Match3Logic::OnBoardDone.Subscribe(this, [this] { listening.EndAllOwned(); });
}

BoardData& GrowthController::Data() const { return *Object().FindInParents<BoardData>(); }

}  // namespace qv
