#include "levelflow/megaboard/MegaBoardLevel.h"

#include "board/Board.h"
#include "board/BoardData.h"
#include "board/goals/AbstractLoseCondition.h"
#include "engine/collecting/DropTile.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"

namespace qv {

void MegaBoardLevel::Describe(ClassDescription& is) {
  is.Field("levelSteps", &MegaBoardLevel::levelSteps);
  is.Field("movingObject", &MegaBoardLevel::movingObject);
  is.Field("movementSpeed", &MegaBoardLevel::movementSpeed);
}

void MegaBoardLevel::WhenCreated() {
  fsm = FSM::CreateFSM(*this);
  fsm->fsmName = "MoveBoard FSM";
  fsm->AddFSMState(idleState);
}

void MegaBoardLevel::InitComponent() {
  grid = Object().FindInParents<BoardData>();
  AbstractTile::OnTileMovingChanged.Subscribe(this, [this](AbstractTile& tile) {
    if (IsActiveAndEnabled()) HandleOnTileMovingChanged(tile);
  });
}

ivec2 MegaBoardLevel::WindowSize() const {
  ivec2 size{1, 1};
  for (const LevelStep& step : levelSteps)
    size = glm::max(size, ivec2(step.maxMatcheableCol - step.minMatcheableCol,
                                step.maxMatcheableRow - step.minMatcheableRow) +
                              1);
  return size;
}

std::vector<DropTile*> MegaBoardLevel::DropTiles() const { return grid->Object().FindAllInTree<DropTile>(); }

void MegaBoardLevel::DisableTilesInRange(int minRow, int maxRow, int minCol, int maxCol) const {
  const BoardZone window{minRow, minCol, maxRow, maxCol};
  for (AbstractTile* tile : grid->GetAllTilesInBoard()) {
    const bool isOutside = !window.Contains(tile->Position());
    // Leave tiles unchanged if they remain inside, because an effect may already have reserved them as
    // targets.
    if (std::exchange(tile->outOfCamera, isOutside) || isOutside) tile->cantBeTarget = isOutside;
  }
}

Routine MegaBoardLevel::WaitForStableBoard(std::function<void()> callback) {
  const Match3Manager& engine = *Match3Manager::Instance();
  const Hold noLoss(engine.LoseCondition()->testBlock, this);
  // The score changes before the board is marked as unstable, so wait for at least one frame.
  do {
    co_await NextFrame();
  } while (!engine.logic->IsBoardStable());
  callback();
}

// Checks the board for matches, because tiles that have just been enabled may form new ones.
void MegaBoardLevel::IdleState::Enter(const FSM::Parameters& parameters) {
  FSMState::Enter(parameters);
  Match3Manager::Instance()->logic->AskForStableBoard();
}

}  // namespace qv
