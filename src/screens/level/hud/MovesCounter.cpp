/*
 * Shows how many moves are left and reacts when they change. Follow attaches the counter to a move
 * limit, whose OnMoveSetted event then refreshes the labels, jolts the counter and switches it to
 * red at the threshold. Added moves also run through ShowAddedMoves, which holds them back from
 * the displayed number while a popup covers the screen. Follow has to accept a limit before
 * anything else here can show moves, because ShowMoves reads from it.
 */
#include "screens/level/hud/MovesCounter.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/goals/LoseMoves.h"
#include "levelflow/pipes/PipeEffect.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "rendering/labels/FloatingLabelManager.h"
#include "screens/level/hud/GameUiController.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void MovesCounter::Describe(ClassDescription& is) {
  is.Named("MovesCounter");
  is.Field("remainingMoves", &MovesCounter::remainingMoves);
  is.Field("remainingMovesRed", &MovesCounter::remainingMovesRed);
  is.Field("welcome", &MovesCounter::welcome);
}

void MovesCounter::WhenCreated() {
  GameUiController::OnUiTurnsNeedRefresh.Subscribe(this, [this](int added) { Start(ShowAddedMoves(added)); });
  // Each matched pipe counts as one: a match of 3 pipes passes 3 to UpdateTurnsAnimated.
  PipeEffect::OnPipesMatch.Subscribe(this, [](const PipeEffect::Tiles& pipes) {
    GameUiController::Current()->UpdateTurnsAnimated(static_cast<int>(pipes.size()));
  });
}

void MovesCounter::Follow(AbstractLoseCondition* limit) {
  // Ends the previous subscription first, so that an earlier limit can't update the counter any
  // more, even if the new one is rejected.
  following.End();
  moves = dynamic_cast<LoseMoves*>(limit);
  if (!moves) return LogError("The level's interface only supports move limits");
  following = moves->OnMoveSetted.Subscribe(this, &MovesCounter::HandleOnMoveSetted);
  ShowMoves();
}

// Shows moves that have been added. If they were bought in a popup that covers the counter, waits until the
// popup has closed.
Routine MovesCounter::ShowAddedMoves(int added) {
  const Ref<WindowManager> windows = WindowManager::Current();
  const bool isHidden = windows && windows->IsDark();
  // Added to a sum and not assigned, because several of these routines can wait at once. With 5
  // and 3 pending, 8 moves are held back, and each routine later releases its own share.
  movesNotShownYet += added;
  ShowMoves();
  while (windows && windows->IsDark()) co_await NextFrame();
  movesNotShownYet -= added;
  ShowMoves();
  if (auto* labels = GetWorld().Find<QVFloatingLabelManager>())
    labels->ManageDecrementLabel(Format("+{}", added), *welcome);
  // Only needed if the counter was covered at the start, when an earlier jolt would have gone
  // unseen.
  if (isHidden) Jolt();
}

void MovesCounter::ShowMoves() {
  // Writes both labels, so that ShowRed only has to swap which one is active. With 5 moves
  // remaining and 5 held back, they show 0. The lower bound keeps a negative number off the
  // screen.
  remainingMoves->text = remainingMovesRed->text =
      ToText(std::max(0, moves->RemainingMoves() - movesNotShownYet));
}

void MovesCounter::Jolt() {
  if (!jolt.IsPlaying() && !Object().FindInParents<GameUiController>()->turnsPanelIsLocked)
    jolt = PunchScale(Object(), vec3(0.22f), 0.3f);
}

void MovesCounter::HandleOnMoveSetted() {
  const int left = moves->RemainingMoves();
  ShowMoves();
  if (left != movesLeftLastTime) Jolt();
  // Fires only when the threshold is crossed: 6 to 5 does, 5 to 4 doesn't. As movesLeftLastTime
  // starts at the largest int, a level that begins with few moves triggers it at the first event.
  // If added moves lift the number above 5, the next crossing announces it again.
  if (left <= FEW_MOVES && movesLeftLastTime > FEW_MOVES && !moves->IsWon() &&
      !Match3Manager::Instance()->logic->IsFreeFall())
    SetTurnCounterAsLastTurns();
  movesLeftLastTime = left;
}

void MovesCounter::SetTurnCounterAsLastTurns() {
  ShowRed(true);
  AudioEventsBroadcaster::SendAudioEvent("UI_Few_Moves");
  GameUiController::OnSetAsLastTurns();
}

void MovesCounter::ShowRed(bool red) {
  remainingMoves->Object().SetActive(!red);
  remainingMovesRed->Object().SetActive(red);
}

}  // namespace qv
