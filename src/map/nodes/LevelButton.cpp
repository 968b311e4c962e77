/*
 * Handles the node of an ordinary level, whose popup opens only if the level is unlocked and no
 * other level is loading.
 */
#include "map/nodes/LevelButton.h"

#include "app/PlayerSave.h"
#include "data/BlackBoard.h"
#include "map/nodes/LevelButtonRenderers.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void LevelButton::Describe(ClassDescription& is) { is.Named("LevelButton"); }

void LevelButton::Activate() {
  // The progression counts levels from 0, hence the - 1. A level with no record or no star gets
  // Activate, one with a star DirectActivate.
  const auto* result =
      PlayerSave::Card().progression.GetLevelInfo(Chapter(), SaveGame::MAIN_TRACK, LevelNumber() - 1);
  if (result && result->stars >= 1)
    abtractLevelButtonRenderer->DirectActivate();
  else
    abtractLevelButtonRenderer->Activate();
}

void LevelButton::GotoGame() {
  if (BlackBoard::Instance()->isLoadingLevel) return;
  StoreLevel();
  StoreHowToPlay();
  if (!IsUnlocked()) return;
  WindowManager::Instance()->NavigateTo(windowIdPopup,
                                        WindowViewConfiguration::With("", LevelNumber(), levelDifficulty));
  OnOpenedLevelInfo(LevelNumber());
}

}  // namespace qv
