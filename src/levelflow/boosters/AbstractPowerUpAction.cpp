/*
 * Implements the booster action that adds moves, which finishes within Activate and so never waits
 * for a tap.
 */
#include "levelflow/boosters/AbstractPowerUpAction.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/goals/LoseMoves.h"
#include "platform/describe/Describe.h"

namespace qv {

void PowerUpMoreMoves::Describe(ClassDescription& is) {
  is.Named("PowerUpMoreMoves");
  is.Field("extraMoves", &PowerUpMoreMoves::extraMoves);
}

void PowerUpMoreMoves::Activate() {
  auto* moves = dynamic_cast<LoseMoves*>(Match3Manager::Instance()->LoseCondition());
  // Without a LoseMoves condition there is nothing to add to, so the booster is deselected without
  // being launched.
  wasDestroyEffectCanceled = !moves;
  if (moves) {
    moves->SetRemainingMoves(moves->RemainingMoves() + extraMoves);
    AudioEventsBroadcaster::SendAudioEvent("Booster_MoreMoves");
    OnMovesAdded(extraMoves);
  }
  ActionComplete();
}

}  // namespace qv
