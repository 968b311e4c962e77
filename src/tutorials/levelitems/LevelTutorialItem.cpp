#include "tutorials/levelitems/LevelTutorialItem.h"

#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

void LevelTutorialItem::Begin() {
  TutorialBoardController* board = TutorialBoardController::Current();
  board ? FinishAfter(Play(*board)) : GiveUp("it needs a level");
}

void LevelTutorialItem::CleanUp() {
  if (TutorialBoardController* board = TutorialBoardController::Current()) GiveBack(*board);
}

Routine LevelTutorialItem::UntilBoardIsCalm() {
  const Hold noSwaps(LevelHolds::tileInput, this);
  const Match3Manager& engine = *Match3Manager::Instance();
  while (!engine.logic->IsPlaying() || !engine.logic->IsBoardStable() || engine.IsBoardReshuffling() ||
         engine.IsBoardPostShuffleStabilizing())
    co_await NextFrame();
}

void LevelTutorialItem::StopAllGroup() {
  if (TutorialsManager* manager = GetTutorialManager()) manager->StopTutorialItem(ItemId);
}

}  // namespace qv
