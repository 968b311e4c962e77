/*
 * Ties the scenery that passes a runner to the blockers on the board. A destroyed blocker makes
 * the launcher wait until the pothole's group is between passes, line the pothole up with the
 * runner, start a pass and fire the bounce trigger after a delay. Independently, the rock disabler
 * compares the blockers left with the number first counted and switches off the matching share of
 * the rock groups. Both rely on the terrain mover's InInitialPos flag, so that objects are moved
 * or hidden only between passes. The rock list is built in WhenStarted, and a board read before
 * that has no rocks to act on.
 */
#include "scene/runner/Obstacles.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "core/log/Debug.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/LayoutCameras.h"
#include "levelflow/QVGame.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "scene/actors/AbstractIdleActorController.h"
#include "scene/actors/Cues.h"

namespace qv {

// ---- Potholes ----

void PotholeController::Describe(ClassDescription& is) { is.Named("PotholeController"); }

// The actor and the scenery are seen by different cameras, so their world heights can't be
// compared directly. The position goes through the foreground camera to the screen and from there
// through the background camera back to a world position, whose y puts an object at the same
// height on the screen.
float PotholeController::CalculateY(const AbstractIdleActorController& actor) const {
  const LayoutCameras* layout = QVGame::IsInstanceValid() ? QVGame::Instance()->Layout.Get() : nullptr;
  if (!layout || !layout->backgroundCamera) {
    LogError("Layout not found!");
    return -1;
  }
  return layout->backgroundCamera
      ->ScreenToWorld(layout->foregroundCamera->WorldToScreen(actor.Place().Position()))
      .y;
}

// Only the height changes. x and z are kept, so the pothole keeps its place along the pass.
void PotholeController::Place(const AbstractIdleActorController& actor) {
  Transform& place = Object().Place();
  place.SetPosition({place.Position().x, CalculateY(actor), place.Position().z});
}

void PotholeLauncher::Describe(ClassDescription& is) {
  using Self = PotholeLauncher;
  is.Named("PotholeLauncher");
  is.Field("actorLoader", &Self::actorLoader);
  is.Field("pothole", &Self::pothole);
  is.Field("terrainMover", &Self::terrainMover, is.FROM_OBJECT);
  is.Field("movingGroupName", &Self::movingGroupName);
  is.Field("bounceDelay", &Self::bounceDelay);
  is.Field("actorBounceTrigger", &Self::actorBounceTrigger);
  is.Method("HandleOnAnyTileDestroyed", &Self::HandleOnAnyTileDestroyed);
}

void PotholeLauncher::WhenCreated() {
  if (!actorLoader) LogError("actorLoader is null");
}

void PotholeLauncher::HandleOnAnyTileDestroyed(SceneObject* tile) {
  // The exchange runs only for blockers, so other tiles don't mark the launcher as busy. A blocker
  // destroyed during a launch is dropped, not queued.
  if (IsBlockerTile(tile) && !std::exchange(isBusy, true)) Start(Launch());
}

Routine PotholeLauncher::Launch() {
  const auto* group = terrainMover ? terrainMover->GetMovingGroup(movingGroupName) : nullptr;
  if (!group) co_return LogError("[TerrainMoverController] Wrong config. movingGroup null");
  while (!group->InInitialPos()) co_await NextFrame();
  // The pothole is lined up only after the wait above, because a change of height during a pass
  // would make it jump. Without a runner it keeps its last height, and the pass still starts.
  const auto* runner = FindInActor<AbstractIdleActorController>(actorLoader);
  if (pothole && runner) pothole->Place(*runner);
  terrainMover->TriggerMovingGroup(movingGroupName);
  // The delay counts from the trigger, and the group's own waitTime runs within it. With a
  // waitTime of 0.2 and a bounceDelay of 0.5, the bounce comes about 0.3 seconds after the pothole
  // starts to move.
  co_await Seconds(bounceDelay);
  FireTrigger(actorLoader, actorBounceTrigger);
  // The pass may still be under way here. The next launch then waits for its end at the top of the
  // routine.
  isBusy = false;
}

// ---- Rocks ----

void RockGroup::Describe(ClassDescription& is) { is.Named("RockGroup"); }

void RockDisabler::Describe(ClassDescription& is) {
  using Self = RockDisabler;
  is.Named("RockDisabler");
  is.Field("terrainMover", &Self::terrainMover, is.FROM_OBJECT);
  is.Method("HandleOnLevelLoaded", &Self::HandleOnLevelLoaded);
  is.Method("HandleOnShowBoard", &Self::HandleOnShowBoard);
  is.Method("ReadBoardAndUpdate", &Self::ReadBoardAndUpdate);
  is.Method("HandleOnTileDestroyed", &Self::HandleOnTileDestroyed);
}

// Stores pointers into terrainMover->movingGroups, so that vector must not be resized afterwards.
// The order of the list matters too: rocks at its end are removed first.
void RockDisabler::GetLayoutRockList() {
  if (!terrainMover) return LogError("[RockDisabler] Wrong config. terrainMover null");
  for (const TerrainMoverController::MovingGroup& moving : terrainMover->movingGroups) {
    if (!moving.group)
      LogError("[RockDisabler] Wrong config. group null in terrainMover.movingGroups");
    else if (moving.group->Find<RockGroup>())
      layoutRocks.push_back(&moving);
  }
}

void RockDisabler::ReadBoardAndUpdate() {
  const BoardData* board =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->GetBoardData() : nullptr;
  if (!board) return;
  const auto isBlocker = [](const AbstractTile* tile) { return IsBlockerTile(&tile->Object()); };
  // This count becomes the whole against which later losses are measured. If the board is read
  // again with 4 of 10 blockers left, the total becomes 4 and the share starts again at 1.
  totalRocksInCurrentBoard = static_cast<int>(std::ranges::count_if(board->GetAllTilesInBoard(), isBlocker));
  currentRocksInCurrentBoard = totalRocksInCurrentBoard;
  UpdateLayoutRockList();
}

void RockDisabler::HandleOnTileDestroyed(SceneObject* tile) {
  if (!IsBlockerTile(tile)) return;
  --currentRocksInCurrentBoard;
  UpdateLayoutRockList();
}

void RockDisabler::UpdateLayoutRockList() {
  // The factor 1.0 prevents integer division. A board without blockers gives 0, which removes all
  // active rocks.
  const double part =
      totalRocksInCurrentBoard == 0 ? 0 : 1.0 * currentRocksInCurrentBoard / totalRocksInCurrentBoard;
  if (part < 0 || part > 1) Debug::Log(Format("[RockDisabler] Incorrect percent {}", part));
  // Rounding up keeps at least one rock while a blocker is left. With 5 rocks and 3 of 10
  // blockers, 1.5 becomes 2, so the rocks at index 0 and 1 stay.
  const double kept = std::ceil(static_cast<double>(layoutRocks.size()) * part);
  for (std::size_t i = 0; i < layoutRocks.size(); ++i)
    if (layoutRocks[i]->group->IsActiveItself())
      Start(WaitAndEnable(layoutRocks[i], static_cast<double>(i) < kept));
}

// keep is decided when the routine starts, not when the wait ends. A rock that is already between
// passes is switched without waiting for a frame.
Routine RockDisabler::WaitAndEnable(Rock rock, bool keep) {
  while (!rock->InInitialPos()) co_await NextFrame();
  rock->group->SetActive(keep);
}

}  // namespace qv
