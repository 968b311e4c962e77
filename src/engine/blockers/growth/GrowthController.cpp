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
  Match3Logic::OnEndBoard.Subscribe(this, [this] { listening.EndAllOwned(); });
  Match3Logic::OnTryToWinGame.Subscribe(this, [this] { listening.EndAllOwned(); });
}

void GrowthController::WhenDestroyed() { listening.EndAllOwned(); }

BoardData& GrowthController::Data() const { return *Object().FindAbove<BoardData>(); }

}  // namespace qv
