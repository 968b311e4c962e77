#include "characters/creatures/heroine/CageDestroyer.h"

#include "characters/creatures/heroine/YsmeraiAnimControllers.h"
#include "core/LevelHolds.h"
#include "engine/cages/CagePanel.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"

namespace qv {

void CageDestroyer::Describe(ClassDescription& is) {
  is.Extends<CreatureBehaviour>();
  is.Named("CageDestroyer");
  is.Field("animController", &CageDestroyer::animController, ClassDescription::FROM_OBJECT);
  is.Method("OnYsmeraiDestroy", &CageDestroyer::OnYsmeraiDestroy);
}

void CageDestroyer::DoDestroy(CagePanel& cage) {
  if (!animController->IsAtHome() || Match3Manager::Instance()->logic->IsBoardWon())
    return cage.DestroyCagePanel();
  animController->DoDestroy(cage);
  ChangeStateToAction();
}

// Keeps the board from counting as stable until the cage breaks, so that the released tiles still belong to
// the current move. This matters if it is the player's last one.
Routine CageDestroyer::LogicChain() {
  Hold unstable(LevelHolds::unstableBoard, this);
  co_await onBlow;
}

}  // namespace qv
