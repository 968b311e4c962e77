/*
 * Plays the throw in Ysmerai's turn and, independently of it, lets her collect scraps that are
 * about to be destroyed. Each new scrap gets an action that can postpone its destruction.
 * Postponed scraps wait in pendingTilesToDestroy, and one coroutine swings her hand until the list
 * is empty. Picking a scrap finishes its postponed action, so the tile can go.
 */
#include "characters/actors/named/YsmeraiScrapsAnimationsBaseBehaviourActor.h"

#include "characters/creatures/CreatureTools.h"
#include "core/LevelHolds.h"
#include "engine/collecting/DropTile.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/LayoutCameras.h"
#include "levelflow/QVGame.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void YsmeraiScrapsAnimationsBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractAnimationsActor>();
  is.Named("YsmeraiScrapsAnimationsBaseBehaviourActor");
  is.Field("launchTrigger", &YsmeraiScrapsAnimationsBaseBehaviourActor::launchTrigger);
  is.Field("pickTrigger", &YsmeraiScrapsAnimationsBaseBehaviourActor::pickTrigger);
  is.Field("winTrigger", &YsmeraiScrapsAnimationsBaseBehaviourActor::winTrigger);
  is.Field("dummyCollectPos", &YsmeraiScrapsAnimationsBaseBehaviourActor::dummyCollectPos);
  is.Field("pickEffectPrefrab", &YsmeraiScrapsAnimationsBaseBehaviourActor::pickEffectPrefrab);
  is.Method("OnEndLaunch", &YsmeraiScrapsAnimationsBaseBehaviourActor::OnEndLaunch);
}

void YsmeraiScrapsAnimationsBaseBehaviourActor::WhenCreated() {
  AbstractAnimationsActor::WhenCreated();
  Match3TurnDirector::OnTileCreated.Subscribe(
      this, &YsmeraiScrapsAnimationsBaseBehaviourActor::HandleOnTileCreated);
  Match3Logic::OnWinGame.Subscribe(this, &YsmeraiScrapsAnimationsBaseBehaviourActor::HandleOnWinGame);
}

Routine YsmeraiScrapsAnimationsBaseBehaviourActor::LogicChain() {
  Trigger(launchTrigger);
  co_await UntilCue();
}

// ---- Picking up scraps ----

void YsmeraiScrapsAnimationsBaseBehaviourActor::HandleOnTileCreated(AbstractTile& tile) {
  auto* scrap = dynamic_cast<DropTile*>(&tile);
  if (!scrap || scrap->tileType != TypeNamed("Portion")) return;
  // If she no longer exists, the action returns true and the scrap is destroyed without her.
  scrap->AddActionBeforeDestroy(
      [heroine = Ref<YsmeraiScrapsAnimationsBaseBehaviourActor>(this), scrap](AbstractTile&) {
        return !heroine || heroine->CheckDestroyDropper(*scrap);
      });
}

bool YsmeraiScrapsAnimationsBaseBehaviourActor::CheckDestroyDropper(DropTile& tile) {
  if (!IsOnActiveBoard()) return true;
  // Returning false postpones the destruction, and Pick later ends the delay. If she is already
  // picking, the running coroutine finds the new scrap in the list.
  pendingTilesToDestroy.push_back(tile);
  // Run the coroutine on the animator, because the end of a turn stops the actor's own coroutines.
  if (!picking.IsRunning()) picking = myAnimator->Start(DoDestroyDropTilesAnim());
  return false;
}

Routine YsmeraiScrapsAnimationsBaseBehaviourActor::DoDestroyDropTilesAnim() {
  constexpr float SECONDS_TO_REACH_OUT = 0.8f;
  // Held until the coroutine ends, so the board counts as unstable until the list is empty and the
  // last swing is over.
  const Hold unstable(LevelHolds::unstableBoard, this);
  Match3Manager::Instance()->logic->AskForStableBoard();
  // Forgets the hand's position from the previous round, which would distort the first comparison.
  lastHandX.reset();
  Trigger(pickTrigger);
  co_await Seconds(SECONDS_TO_REACH_OUT);

  while (!pendingTilesToDestroy.empty() || myAnimator->IsIn(pickTrigger)) {
    // Scraps can disappear by other means while they wait. Without this step, they would keep the
    // loop running forever.
    std::erase_if(pendingTilesToDestroy, [](const Ref<DropTile>& tile) { return !tile || tile->IsGone(); });
    if (!pendingTilesToDestroy.empty()) {
      // Takes the newest scrap first, and at most one per frame. The reference is copied because
      // pop_back removes the entry before Pick uses the tile.
      const Ref<DropTile> tile = pendingTilesToDestroy.back();
      if (!myAnimator->IsIn(pickTrigger)) {
        Trigger(pickTrigger);  // the last swing is over, so start another one for this scrap
      } else if (IsHandReturning() && IsWithinReach(*tile)) {
        pendingTilesToDestroy.pop_back();
        Pick(*tile);
      }
    }
    co_await NextFrame();
  }
}

// The hand returns when its x decreases from one call to the next. For x values of 4.0, 4.5 and
// 4.2, the results are false, false and true. The first call after a reset has nothing to compare
// with and returns false.
bool YsmeraiScrapsAnimationsBaseBehaviourActor::IsHandReturning() {
  const float x = dummyCollectPos->Place().Position().x;
  return std::exchange(lastHandX, x).value_or(x) > x;
}

// Hand and tile are seen by different cameras, so their positions are compared in viewport
// coordinates. Only x counts, with a margin of 1: for a tile at 0.5, the hand may be at 1.5 or
// less.
bool YsmeraiScrapsAnimationsBaseBehaviourActor::IsWithinReach(const DropTile& tile) const {
  const QVGame& game = *QVGame::Instance();
  return game.Layout->firstPlaneCamera->WorldToViewport(dummyCollectPos->Place().Position()).x <=
         game.ortographicCamera->WorldToViewport(tile.Place().Position()).x + 1;
}

void YsmeraiScrapsAnimationsBaseBehaviourActor::Pick(DropTile& tile) const {
  ShowOnBoard(pickEffectPrefrab, tile.Place().Position(), 2);
  SendSpecificTileToUI::AddTileToExcludeListSendToUI(tile);
  // Comes last, because the tile may be destroyed as soon as its action is finished.
  tile.FinishOneActionBeforeDestroy();
}

}  // namespace qv
