/*
 * Grants a reward on the map and then shows it. Execute makes the payment, clears the inbox entry
 * and saves in one transaction before it starts the show, so the result doesn't depend on the
 * animation. Derived classes supply Grant and can override Show, using the helpers here to find
 * the level's node and to spawn effects.
 */
#include "screens/rewards/shows/MapReward.h"

#include "app/PlayerSave.h"
#include "data/BlackBoard.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "map/flow/NewsSteps.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/rewards/OverWindows.h"

namespace qv {

bool MapReward::Execute(const std::string& location, const Reward& reward) {
  {
    // The inner block ends the transaction before the show starts.
    const Hold transaction = PlayerSave::BeginTransaction(this);
    Grant(reward);
    PlayerSave::Card().inbox.RemoveReward(location, reward.name);
    PlayerSave::Save();
  }
  Start(Perform(Show(reward)));
  return true;
}

Routine MapReward::Show(Reward) { co_return; }

Routine MapReward::Perform(Routine show) {
  co_await std::move(show);
  // Spawned effects are children of this object and disappear with it, so the delay gives them
  // time to fade.
  Object().DestroyAfter(2);
}

int MapReward::SourceIndex() {
  const BlackBoard& notes = *BlackBoard::Instance();
  // After a win, the source is the level just played, with its number turned into an index: 12
  // becomes 11.
  if (notes.isWin) return notes.levelNumber - 1;
  const MapController* map = MapController::Current();
  return map ? PlayerSave::Card().progression.FarthestLevelFinished(map->Chapter(), SaveGame::MAIN_TRACK)
             : -1;
}

AbstractLevelButton* MapReward::SourceNode() {
  const MapController* map = MapController::Current();
  return map ? map->pathDrawer->GetBaseFromLevelIndex(SourceIndex()) : nullptr;
}

// The pointer to a member lets one test serve different counters.
bool MapReward::CanFlyTo(const Ref<SceneObject> BrivoBayWindow::*counter) {
  const BrivoBayWindow* window = BrivoBayWindow::Current();
  return window && (window->*counter)->IsActive() && SourceNode();
}

// Call this only after CanFlyTo has returned true, and without a wait in between: the node and the
// map are used unchecked.
vec3 MapReward::SourceOnInterface() {
  return InterfacePoint(SourceNode()->Place().Position(), *MapController::Current()->cameraMap);
}

Routine MapReward::UntilNoTutorialPlays() {
  // Waiting for the end of the frame first also catches a tutorial that starts during this frame.
  co_await EndOfFrame();
  const auto* teacher = QVManager::Instance()->Object().Find<IMapTutorials>();
  while (teacher && teacher->IsPlayingTutorial()) co_await NextFrame();
}

SceneObject& MapReward::Spawn(const SceneObject& model, vec3 place) {
  SceneObject& made = GetWorld().Instantiate(model, place, model.Place().LocalRotation());
  made.SetParent(&Object());
  return made;
}

SceneObject& MapReward::SpawnOverWindows(const SceneObject& model, vec3 place) {
  SceneObject& made = Spawn(model, place);
  ShowOverWindows(made);
  return made;
}

void PowerUpReward::Describe(ClassDescription& is) { is.Named("PowerUpReward"); }

void PowerUpReward::Grant(const Reward& reward) {
  VirtualPaymentsManager::Current().GiftPowerUp(reward.name, reward.quantity);
}

}  // namespace qv
