#include "map/flow/NodeSteps.h"

#include "app/PlayerSave.h"
#include "economy/belongings/CurrencyController.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/nodes/HeroicLevelButton.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/CustomActionEnterMapListener.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"

namespace qv {

void InitNodes::Describe(ClassDescription& is) {
  is.Named("InitNodes");
  is.Field("delay", &InitNodes::delay);
  is.Field("waitForDelay", &InitNodes::waitForDelay);
}

void InitNodes::Action() {
  Start(Launch());
  if (!waitForDelay) ActionCompleted();
}

Routine InitNodes::Launch() {
  co_await Seconds(delay);
  Map().LaunchInitNodes();
  if (waitForDelay) ActionCompleted();
}

// ---- After a win ----

void UpdateLastPlayedLevelButton::Describe(ClassDescription& is) { is.Named("UpdateLastPlayedLevelButton"); }

bool UpdateLastPlayedLevelButton::CheckCondition() { return Map().isWinBlackboardCached; }

void UpdateLastPlayedLevelButton::Action() {
  AbstractLevelButton* node = Map().pathDrawer->GetBaseFromLevelIndex(PlayedLevel() - 1);
  const auto* result =
      PlayerSave::Card().progression.GetLevelInfo(Chapter(), GameNames::CORE_MEMORY_KEY, PlayedLevel() - 1);
  if (node && result) {
    node->SetNumberOfStars(result->stars, !Map().wasAlreadyCompletedBlackBoardCached);
    node->wasAlreadyCompleted = result->stars == 2;
    // The last level stays active after its first win, because there is no next level. Deactivate it once it
    // has both stars.
    if (node->wasAlreadyCompleted && node->IsActive()) node->SetIsActive(false);
  }
  ActionCompleted();
}

void UnlockNextLevelButton::Describe(ClassDescription& is) { is.Named("UnlockNextLevelButton"); }

bool UnlockNextLevelButton::CheckCondition() {
  return CameFromNewWin() && !NextLevel().isHeroic && NextNode();
}

void UnlockNextLevelButton::Action() {
  NextNode()->setUnlockedWithoutAnimation();
  // After the last level, NextNode returns that level again. Don't activate it if it already has both stars.
  if (!NextNode()->wasAlreadyCompleted) NextNode()->SetIsActive(true);
  // No other step extends the path to the last node, so redraw the path here. The line to the node would
  // otherwise stay dim.
  if (NextLevel().index == NodeCount() - 1) Map().pathDrawer->CheckPaths(true, true);
  ActionCompleted();
}

void AnimatePathDrawer::Describe(ClassDescription& is) { is.Named("AnimatePathDrawer"); }

bool AnimatePathDrawer::CheckCondition() {
  const SaveGame::NextLevel next = NextLevel();
  return CameFromNewWin() && !next.isHeroic && next.index < NodeCount() - 1 &&
         PlayedLevel() != next.index + 1;
}

void AnimatePathDrawer::Action() {
  LockInput();
  CompleteOn(PathDrawer::OnUpdatingEnded);
  Map().pathDrawer->InitLineAnimation();
}

// ---- Gates ----

void NotificateNextGateCanBeUnlocked::Describe(ClassDescription& is) {
  is.Named("NotificateNextGateCanBeUnlocked");
  is.Field("delayBeforeAutoMove", &NotificateNextGateCanBeUnlocked::delayBeforeAutoMove);
  is.Field("autoMoveSpeed", &NotificateNextGateCanBeUnlocked::autoMoveSpeed);
  is.Field("delayAfterAutoMove", &NotificateNextGateCanBeUnlocked::delayAfterAutoMove);
}

bool NotificateNextGateCanBeUnlocked::CheckCondition() {
  const HeroicLevelButton* gate = Map().pathDrawer->NextHeroicLevelButton();
  return gate && !gate->IsUnlocked() && gate->LevelNumber() == NextLevel().index + 1 &&
         QVManager::Instance()->currencyController->SoftCoins() >= gate->KeysToUnlock();
}

Routine NotificateNextGateCanBeUnlocked::PointOut() {
  const Ref<HeroicLevelButton> gate = Map().pathDrawer->NextHeroicLevelButton();
  co_await Seconds(delayBeforeAutoMove);
  // If the gate is behind the camera, the movement ends before StartAutoMove returns, so subscribe first.
  bool hasArrived = false;
  Owner listener;
  MovePathCameraBehaviour::OnAutoMovingEnded.Subscribe(&listener, [&](bool) { hasArrived = true; });
  Map().moveCameraBehaviour->StartAutoMove(gate->LevelNumber() - 1, autoMoveSpeed, true);
  if (!hasArrived) co_await MovePathCameraBehaviour::OnAutoMovingEnded;
  gate->SetAsPurchasable();
  co_await Seconds(delayAfterAutoMove);
  ActionCompleted();
}

// ---- Programmed events ----

void MapAnimation::Describe(ClassDescription& is) { is.Named("MapAnimation"); }

bool MapAnimation::CheckCondition() { return !Map().QueuedCustomActions.empty(); }

// Store all keys before starting the first event, because an event may finish synchronously.
void MapAnimation::Action() {
  const std::vector<CustomActionEnterMap> events = Map().QueuedCustomActions;
  animationsPlaying.clear();
  for (const CustomActionEnterMap& event : events) animationsPlaying.push_back(event.custom_action_key);
  LockInput();
  CustomActionEnterMapListener::OnActionCompleted.Subscribe(
      &untilOver, [this](const std::string& key) { HandleOnActionCompleted(key); });
  for (const CustomActionEnterMap& event : events) event.Invoke();
}

void MapAnimation::HandleOnActionCompleted(const std::string& key) {
  std::erase(animationsPlaying, key);
  if (!animationsPlaying.empty()) return;
  Map().ClearQueuedCustomActions();
  ActionCompleted();
}

}  // namespace qv
