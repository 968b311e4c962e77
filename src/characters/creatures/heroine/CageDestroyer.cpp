#include "characters/creatures/heroine/CageDestroyer.h"

#include "characters/creatures/heroine/YsmeraiAnimControllers.h"
#include "core/LevelHolds.h"
#include "platform/describe/Describe.h"

namespace qv {

void CageDestroyer::Describe(ClassDescription& is) {
  is.Extends<CreatureBehaviour>();
  is.Named("CageDestroyer");
  is.Field("animController", &CageDestroyer::animController, ClassDescription::FROM_OBJECT);
  is.Method("OnYsmeraiDestroy", &CageDestroyer::OnYsmeraiDestroy);
}

void CageDestroyer::DoDestroy(CagePanel& cage) {
  animController->DoDestroy(cage);
  ChangeStateToAction();
}

// What the cage sets free still belongs to the move that broke it, also to the last one.
Routine CageDestroyer::LogicChain() {
  Hold unstable(LevelHolds::unstableBoard, this);
  co_await onBlow;
}

}  // namespace qv
