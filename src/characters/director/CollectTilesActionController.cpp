/*
 * Counts collected tiles towards tilePair and asks for a turn when the count is full. While the
 * trigger is enabled, tiles count when they reach the counter; while it is disabled, matching
 * tiles count when they are destroyed, and the sum is added on the next enabling. The owner called
 * counting holds the subscription for the current mode, and asking is the coroutine that waits for
 * the right moment. From the request until the character is done, isDoingAction prevents another
 * one.
 */
#include "characters/director/CollectTilesActionController.h"

#include "board/goals/AbstractLoseCondition.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/targets/BoardSearches.h"
#include "platform/describe/Describe.h"
#include "tiles/ITargetSearch.h"

namespace qv {

void CollectTilesActionController::Describe(ClassDescription& is) {
  is.Named("CollectTilesActionController");
  is.Field("tilePair", &CollectTilesActionController::tilePair);
}

void CollectTilesActionController::WhenCreated() {
  AbstractActionController::WhenCreated();
  allCollectTilesActionController.push_back(this);
  if (ITargetSearch::Current()) ITargetSearch::Current()->AddLevelAISearch("Collect");
  CollectRecipeAISearch::OnRecipesWanted.Subscribe(this, [this](DestroyTilePairAISearch::Entries& recipes) {
    if (characterBehaviour->IsOnActiveBoard()) recipes.push_back(&tilePair);
  });
}

void CollectTilesActionController::WhenDestroyed() {
  std::erase(allCollectTilesActionController, Ref<CollectTilesActionController>(this));
}

// ---- Counting ----

SendSpecificTileToUI* CollectTilesActionController::Sender() const {
  return Panel() ? Panel()->GetSendSpecificTileToUI() : nullptr;
}

void CollectTilesActionController::WhenTriggerEnabled() {
  // Ends the counting of destroyed tiles first, so that a tile isn't counted both when destroyed
  // and on arrival.
  counting.EndAllOwned();
  SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(
      &counting, [this](SendSpecificTileToUI& sender, AbstractTile& tile) {
        HandleOnSpecificTileReachedUI(sender, tile);
      });
  tilePair.current += std::exchange(internalDirectCounter, 0);
  // Only the display is capped. With 12 tiles of 10, the counter shows 10, and the other 2 stay in
  // the count.
  if (Panel()) Panel()->SetCurrentDestroyTiles(std::min(tilePair.current, tilePair.number));
  if (tilePair.Pending() <= 0 && !asking.IsRunning()) asking = Start(ManageActionOnUIStable(1));
}

void CollectTilesActionController::WhenTriggerDisabled() {
  counting.EndAllOwned();
  // A request that was still waiting isn't lost, because WhenTriggerEnabled checks the count
  // again.
  asking.Stop();
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&counting, [this](AbstractTile& tile) {
    if (tilePair.Matches(tile.tileType, tile.tileColor)) internalDirectCounter += tile.tileValue;
  });
}

void CollectTilesActionController::HandleOnSpecificTileReachedUI(SendSpecificTileToUI& sender,
                                                                 AbstractTile& tile) {
  // Tiles that fly to other counters raise the same event.
  if (&sender != Sender()) return;
  tilePair.current += tile.tileValue;
  if (tilePair.Pending() <= 0 && !asking.IsRunning() && !isDoingAction)
    asking = Start(ManageActionOnUIStable(0));
}

void CollectTilesActionController::SetCurrentDestroyTiles(int destroyTilesNumber) {
  // A number above the goal is ignored, not reduced to the goal.
  if (destroyTilesNumber <= tilePair.number) tilePair.current = destroyTilesNumber;
}

void CollectTilesActionController::ResetCounterData() {
  AbstractActionController::ResetCounterData();
  tilePair.current = 0;
  asking.Stop();
  // The counter stops accepting tiles when it is full. It is empty now, so let it accept tiles again.
  if (Panel() && !Panel()->IsBlocked()) Panel()->EnableSpecificSender();
}

// ---- Scheduling turns ----

Routine CollectTilesActionController::ManageActionOnUIStable(float delay) {
  // If a level starts with a full counter, the lose condition may not exist yet, so wait for it.
  while (!Match3Manager::Instance()->LoseCondition()) co_await NextFrame();
  // Keeps the lose condition from being tested while a full counter still waits to act.
  Hold whileAsking(Match3Manager::Instance()->LoseCondition()->testBlock, this);
  if (delay > 0) co_await Seconds(delay);
  while (Sender() && Sender()->FakeTilesFlying() > 0) co_await NextFrame();
  // Let go of this coroutine, because the action disables the trigger, which would otherwise stop it.
  asking = {};
  if (isDoingAction) co_return;
  // The hold moves to the member, to last until HandleOnCharacterDone. This has to precede
  // ManageAction, since the whole turn may be over before that returns.
  noLosing = std::move(whileAsking);
  ManageAction();
}

void CollectTilesActionController::ManageAction() {
  isDoingAction = true;
  // Subtracts the goal instead of clearing the count, so 12 tiles of 10 leave 2 for the next turn.
  tilePair.current -= tilePair.number;
  AbstractActionController::ManageAction();
}

void CollectTilesActionController::CancelScheduledTurns() {
  AbstractActionController::CancelScheduledTurns();
  asking.Stop();
  // If nothing is running, the cancelled turn may bring no report of its own, so its flag and hold
  // are released here. A running action keeps both until its character is done.
  if (!baseBehaviour->IsActing()) HandleOnCharacterDone();
}

void CollectTilesActionController::HandleOnCharacterDone() {
  isDoingAction = false;
  noLosing.Release();
}

}  // namespace qv
