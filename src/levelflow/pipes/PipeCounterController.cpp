/*
 * Turns matched pipes into extra moves and shows how long the walls are still held back. The start
 * of a board subscribes to its move count and to pipe matches, and a win ends both subscriptions
 * and clears the count. Matches raise wallsDelayed, later move updates lower it, and both redraw
 * the badge through UpdateCounter.
 */
#include "levelflow/pipes/PipeCounterController.h"

#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/goals/LoseMoves.h"
#include "levelflow/pipes/PipeEffect.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "ui/widgets/SmallWidgets.h"

namespace qv {

void PipeCounterController::Describe(ClassDescription& is) {
  is.Named("PipeCounterController");
  is.Field("genericCounter", &PipeCounterController::genericCounter);
}

void PipeCounterController::WhenCreated() {
  originalLocalScale = genericCounter->uiText->Place().LocalScale();
  UpdateCounter(0);
  Match3Logic::OnStartGame.Subscribe(this, [this](int) { HandleOnStartGame(); });
  // The free fall uses up the remaining moves, so pipes matched during it must not add any.
  Match3Logic::OnWinGame.Subscribe(this, [this] {
    playing.EndAllOwned();
    // The assignment inside the argument clears the field first, because UpdateCounter takes the
    // text from wallsDelayed.
    UpdateCounter(wallsDelayed = 0);
  });
}

// Subscribes to the LoseMoves of the new board, because each board has its own.
void PipeCounterController::HandleOnStartGame() {
  playing.EndAllOwned();
  moves = dynamic_cast<LoseMoves*>(Match3Manager::Instance()->LoseCondition());
  // On a board without LoseMoves neither subscription is made, so HandleOnPipesMatch can't run
  // with moves unset.
  if (!moves) return;
  moves->OnMoveSetted.Subscribe(&playing, [this] { UpdateOnMove(); });
  PipeEffect::OnPipesMatch.Subscribe(&playing, [this](const PipeEffect::Tiles& pipes) {
    HandleOnPipesMatch(static_cast<int>(pipes.size()));
  });
}

void PipeCounterController::HandleOnPipesMatch(int pipes) {
  OnWallsHeldBack(moves->RemainingMoves());
  wallsDelayed += pipes;
  // Set before SetRemainingMoves, so that the next OnMoveSetted doesn't lower the delay. With 10
  // moves left, 3 pipes raise the delay by 3 and the moves to 13.
  ignoreNextUpdateOnMove = true;
  UpdateCounter(wallsDelayed);
  moves->SetRemainingMoves(moves->RemainingMoves() + pipes);
}

void PipeCounterController::UpdateOnMove() {
  if (wallsDelayed > 0 && !std::exchange(ignoreNextUpdateOnMove, false)) UpdateCounter(--wallsDelayed);
}

void PipeCounterController::UpdateCounter(int count) {
  genericCounter->Object().SetActive(count > 0);
  if (genericCounter->lockedImage) genericCounter->lockedImage->SetActive(count > 0);
  genericCounter->uiText->text = "x" + ToText(wallsDelayed);
  if (std::exchange(shownCount, wallsDelayed) != wallsDelayed) BounceUpCountText();
  OnBadgeShown(count > 0);
}

void PipeCounterController::BounceUpCountText() {
  // A bounce cut short leaves the text enlarged, so the original scale is restored before the next
  // one starts.
  bounce.Kill();
  genericCounter->uiText->Place().SetLocalScale(originalLocalScale);
  bounce = ScaleTo(genericCounter->uiText, originalLocalScale * 1.5f, 0.2f).Ease(OUT_SINE).PingPong(2);
}

}  // namespace qv
