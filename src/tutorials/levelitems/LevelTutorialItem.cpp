#include "tutorials/levelitems/LevelTutorialItem.h"

#include <algorithm>

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/director/CharactersDirector.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/manager/TutorialsManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Returns whether a character is acting or about to act. This could break the swap that a tutorial places on
// a stable board.
bool IsCharactersTurn(const World& world) {
  const auto* director = world.Find<CharactersDirector>();
  return (director && !director->ActionsReservedPool().empty()) ||
         std::ranges::any_of(world.FindAll<AbstractBaseBehaviour>(), &AbstractBaseBehaviour::IsActing);
}

}  // namespace

void LevelTutorialItem::Begin() {
  TutorialBoardController* board = TutorialBoardController::Current();
  board ? FinishAfter(Play(*board)) : GiveUp("only available in levels");
}

void LevelTutorialItem::CleanUp() {
  if (TutorialBoardController* board = TutorialBoardController::Current()) Release(*board);
}

bool LevelTutorialItem::IsBoardCalm() const {
  // When play starts, the banner with the goals is still visible, so the board doesn't count as calm yet.
  const WindowManager* windows = WindowManager::Current();
  if (windows && windows->IsOpen(WindowId::ObjectivePopup)) return false;
  const Match3Manager& engine = *Match3Manager::Instance();
  return engine.logic->IsPlaying() && engine.logic->IsBoardStable() && !engine.IsBoardReshuffling() &&
         !engine.IsBoardPostShuffleStabilizing() && !IsCharactersTurn(GetWorld());
}

Routine LevelTutorialItem::UntilBoardIsCalm() {
  const Hold noSwaps(LevelHolds::tileInput, this);
  while (!IsBoardCalm()) co_await NextFrame();
}

void LevelTutorialItem::StopAllGroup() {
  if (TutorialsManager* manager = GetTutorialManager()) manager->StopTutorialItem(ItemId);
}

}  // namespace qv
