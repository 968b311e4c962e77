/*
 * Turns game events into animator triggers for the ship, and lets its entrance hold up the game
 * flow. DoEnter only starts the animation; the flow's BeforeObjectivePanel step is reported as
 * finished when the animation calls EndDoEnter.
 */
#include "scene/intro/DrennosQuintelarCorvathChaseBehaviour.h"

#include "board/AbstractTile.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void DrennosQuintelarCorvathChaseBehaviour::Describe(ClassDescription& is) {
  using Self = DrennosQuintelarCorvathChaseBehaviour;
  is.Named("DrennosQuintelarCorvathChaseBehaviour");
  is.Field("myAnimator", &Self::myAnimator, is.FROM_OBJECT);
  is.Field("tileColor", &Self::tileColor);
  is.Method("DoEnter", &Self::DoEnter);
  is.Method("EndDoEnter", &Self::EndDoEnter);
}

void DrennosQuintelarCorvathChaseBehaviour::WhenStarted() {
  using Self = DrennosQuintelarCorvathChaseBehaviour;
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, &Self::HandleOnAnyTileDestroyed);
  Match3Logic::OnWinGame.Subscribe(this, &Self::HandleOnWinGame);
}

void DrennosQuintelarCorvathChaseBehaviour::HandleOnAnyTileDestroyed(AbstractTile& tile) {
  // This runs for each tile, so a match that destroys three tiles of the colour sets the trigger
  // three times.
  if (tile.tileColor == tileColor) myAnimator->Trigger("Barrel Roll");
}

void DrennosQuintelarCorvathChaseBehaviour::HandleOnWinGame() { myAnimator->Trigger("Very Happy"); }

bool DrennosQuintelarCorvathChaseBehaviour::DoEnter() {
  myAnimator->Trigger("Enter");
  return false;
}

void DrennosQuintelarCorvathChaseBehaviour::EndDoEnter() {
  // Without a running game there is no flow waiting, and the entrance simply ends.
  if (QVGame::IsInstanceValid())
    QVGame::Instance()->Logic->FinishActionSpecified(ActionMoments::BeforeObjectivePanel);
}

}  // namespace qv
