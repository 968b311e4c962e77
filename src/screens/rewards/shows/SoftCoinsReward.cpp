/*
 * Grants soft coins and lets a disc fly either to the counter in the hub's window or to the
 * current gate on the map. Show picks one of three routines. The two that go to the gate share
 * MoveToHeroic, which keeps the map in lockedMap and disables its input until ReleaseInput undoes
 * both. The map can vanish during a wait, so code that resumes checks lockedMap or another Ref
 * before touching it. The tutorial variant reuses the gate flight but raises its own events.
 */
#include "screens/rewards/shows/SoftCoinsReward.h"

#include "app/PlayerSave.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/objects/Hierarchy.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "economy/rewards/RewardController.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "screens/hub/window/BrivoBayWindow.h"

namespace qv {

namespace {

AbstractLevelButton* NodeOfMap(int levelIndex) {
  const MapController* map = MapController::Current();
  return map ? map->pathDrawer->GetBaseFromLevelIndex(levelIndex) : nullptr;
}

// A missing map or node yields null, and the cast of null is null, so such an index counts as no
// gate.
bool IsGateAt(int levelIndex) { return dynamic_cast<HeroicLevelButton*>(NodeOfMap(levelIndex)); }

bool BringsDiscs(const std::string& chapter, int levelIndex) {
  const auto level = LevelDataController::GetMinimumInfoCoreMemory(GameLevels::Active(), chapter, levelIndex);
  return level && (LevelDataController::GetReward(level->tier1, GameNames::SOFT_COIN_KEY) ||
                   LevelDataController::GetReward(level->tier2, GameNames::SOFT_COIN_KEY));
}

// Dereferences the current map, so callers must first make sure there is one, for example through
// CanFlyToGate.
float DistanceOfNode(int levelIndex) {
  return DataConf::active.progression.GetNodeDistance(MapController::Current()->Chapter(), levelIndex);
}

vec3 Raised(vec3 place, float height) { return place + vec3(0, height, 0); }

}  // namespace

const EnumNames& NamesOf(MemoryShardRewardAnimationMode) {
  static const EnumNames names{"GO_TO_NODE", "GO_TO_UI"};
  return names;
}

void SoftCoinsReward::Describe(ClassDescription& is) {
  is.Named("SoftCoinsReward");
  is.Field("animationMode", &SoftCoinsReward::animationMode);
  is.Field("moveCameraInNormalLogic", &SoftCoinsReward::moveCameraInNormalLogic);
  is.Field("particle", &SoftCoinsReward::particle);
  is.Field("particleCollect", &SoftCoinsReward::particleCollect);
  is.Field("delayTime", &SoftCoinsReward::delayTime);
  is.Field("timeToReach", &SoftCoinsReward::timeToReach);
}

void SoftCoinsReward::Grant(const Reward& reward) {
  VirtualPaymentsManager::Current().GiftSoftCoins(reward.quantity);
}

// ---- Choosing the animation ----

Routine SoftCoinsReward::Show(Reward) {
  LaunchInitAsyncExecution();
  // Without a gate the counter is the only target, whatever the mode. Past this test a map and a
  // source node exist, which the other branches rely on. On the Drennos map, the gate's popup also
  // opens if the next node is a gate (source 6, gate at 7) or if this is the first disc since the
  // last gate.
  if (animationMode == MemoryShardRewardAnimationMode::GO_TO_UI || !CanFlyToGate())
    co_await GoToCounter();
  else if (PlayerSave::Card().user.GetCurrentMap() == GameNames::DRENNOS_MAP &&
           (IsFirstLevelButtonWithKeyAfterHeroic() || IsNextButtonHeroic()))
    co_await GoToGateAndExplain();
  else
    co_await GoToGateAndBack(DistanceOfNode(SourceIndex()));
}

bool SoftCoinsReward::ExecuteForTutorial() {
  Start(Perform(CanFlyToGate() ? GoToGateAndExplain() : GoToCounter()));
  return true;
}

bool SoftCoinsReward::CanFlyToGate() {
  // SourceNode is null without a map, so it has to be tested before the map is dereferenced.
  return SourceNode() && MapController::Current()->pathDrawer->GetCurrentHeroic();
}

bool SoftCoinsReward::IsNextButtonHeroic() { return IsGateAt(SourceIndex() + 1); }

bool SoftCoinsReward::IsFirstLevelButtonWithKeyAfterHeroic() {
  const int source = SourceIndex();
  if (source == 0 || IsGateAt(source)) return true;
  if (!SourceNode()) return false;
  // Walks back from the source until a level with discs or a gate decides. With source 7, a gate
  // at 4 and no discs on 4 to 6, it passes 6 and 5 and returns true at 4. If level 5 had discs, it
  // would stop there with false.
  for (int index = source - 1; index >= 0; --index) {
    if (!NodeOfMap(index)) continue;
    if (BringsDiscs(MapController::Current()->Chapter(), index)) return false;
    if (IsGateAt(index)) return true;
  }
  return false;
}

// ---- To the counter ----

Routine SoftCoinsReward::GoToCounter() {
  if (disableAnimation || !CanFlyTo(&BrivoBayWindow::shardIconTransform)) co_return;
  const vec3 start = SourceOnInterface();
  const vec3 counter = BrivoBayWindow::Current()->shardIconTransform->Place().Position();
  SceneObject& disc = SpawnOverWindows(*particle, start);
  AudioEventsBroadcaster::SendAudioEvent("UI_ShardReward_launched");
  // The path bends sideways: from (0, 0) to (4, 6) it passes through (2.5, 3) instead of the
  // midpoint (2, 3).
  const std::vector<vec3> path{(start + counter) / 2.0f + vec3(0.5f, 0, 0), counter};
  co_await MoveAlong(disc, path, timeToReach).Ease(IN_CUBIC);
  disc.Destroy();
  // The hub's window may have closed during the flight, so it is looked up again.
  if (BrivoBayWindow::Current()) SpawnOverWindows(*particleCollect, counter);
  AudioEventsBroadcaster::SendAudioEvent("UI_ShardReward_reached");
  OnMemoryShardRewardReached();
  OnAddedMemoryShard();
  LaunchFinishAsyncExecution();
}

// ---- To the gate; the player may leave the map at any time ----

Routine SoftCoinsReward::GoToGateAndBack(float back) {
  const Ref<MapController> map = MapController::Current();
  const Hold tour(map->cameraTour, this);
  map->lockAutoMove = map->lockMove = true;
  co_await UntilNoTutorialPlays();
  co_await MoveToHeroic(moveCameraInNormalLogic);
  // The camera returns before ReleaseInput is called, because MoveCameraTo does nothing once
  // lockedMap is null.
  if (moveCameraInNormalLogic) {
    co_await Seconds(1.1f);
    co_await MoveCameraTo(back);
  }
  ReleaseInput();
  if (map) map->lockAutoMove = map->lockMove = false;
}

Routine SoftCoinsReward::GoToGateAndExplain() {
  MapController::Current()->lockAutoMove = true;
  // Held as a Ref because it is used again only after the flight, when the map may be gone.
  const Ref<HeroicLevelButton> gate =
      dynamic_cast<HeroicLevelButton*>(MapController::Current()->pathDrawer->GetCurrentHeroic());
  co_await MoveToHeroic(true);
  ReleaseInput();
  if (gate) gate->OpenMemoryKeyRequest(true);
  QVManager::Instance()->rewardController->CheckRewardsQuietly();
  OnMemoryShardRewardReached();
  if (BrivoBayWindow* window = BrivoBayWindow::Current()) window->UpdateUI();
}

Routine SoftCoinsReward::MoveToHeroic(bool cameraFollows) {
  // Checked again here because GoToGateAndBack may have waited for a tutorial since the first
  // check. If it fails, lockedMap stays null, and the callers' MoveCameraTo and ReleaseInput have
  // no effect.
  if (!CanFlyToGate()) co_return;
  lockedMap = MapController::Current();
  lockedMap->DisableInput(this);
  const AbstractLevelButton& gate = *lockedMap->pathDrawer->GetCurrentHeroic();
  // Level numbers start at 1 but indices at 0, so gate number 8 has index 7.
  const float distance = DistanceOfNode(gate.LevelNumber() - 1);
  // All positions are copied before the first wait, so the flight no longer needs the nodes.
  const vec3 start = SourceNode()->Place().Position();
  const vec3 middle = Raised((start + gate.Place().Position()) / 2.0f, 3.6f);
  const vec3 arrival = Raised(gate.Place().Position(), 0.45f);
  SceneObject& disc = SpawnOnMap(*particle, start);
  AudioEventsBroadcaster::SendAudioEvent("UI_ShardReward_launched");
  NotifyLaunch();
  LaunchFinishAsyncExecution();

  co_await MoveTo(disc, Raised(start, 1.5f), 0.2f).Ease(LINEAR);
  co_await Seconds(delayTime);
  if (!lockedMap) co_return disc.Destroy();
  // The tween is kept and awaited further down, so that the camera can set off 0.35 seconds into
  // the flight. If both nodes are at height 0, the disc rises to 1.5, passes 2 and 3.6, and lands
  // at 0.45.
  const Tween flight = MoveAlong(disc, {Raised(start, 2), middle, arrival}, timeToReach).Ease(IN_CUBIC);
  if (cameraFollows) {
    co_await Seconds(0.35f);
    Start(MoveCameraTo(distance));
  }
  co_await flight;
  disc.Destroy();
  if (!lockedMap) co_return;
  SpawnOnMap(*particleCollect, arrival);
  AudioEventsBroadcaster::SendAudioEvent("UI_ShardReward_reached");
}

Routine SoftCoinsReward::MoveCameraTo(float distance) {
  if (!lockedMap) co_return;
  bool hasArrived = false;
  Owner whileGliding;
  // Subscribed before the glide starts, so that its end can't be missed. The wait also ends when
  // lockedMap becomes null, since a map that is gone may never report an arrival.
  MovePathCameraBehaviour::OnAutoMovingEnded.Subscribe(&whileGliding, [&](bool) { hasArrived = true; });
  lockedMap->moveCameraBehaviour->StartAutoMove(distance, 1.0f);
  co_await Until([&] { return hasArrived || !lockedMap; });
}

SceneObject& SoftCoinsReward::SpawnOnMap(const SceneObject& model, vec3 place) {
  constexpr float ENLARGED = 2.5f;  // templates are sized for the interface, but the map is further away
  SceneObject& made = Spawn(model, place);
  made.Place().SetLocalScale(made.Place().LocalScale() * ENLARGED);
  // Face the camera, which looks down on the map.
  made.Place().SetRotation(lockedMap->cameraMap->Place().Rotation());
  SetLayerRecursively(made, "Background");
  return made;
}

// Runs after a flight and again on destruction. Clearing lockedMap turns the second call into a
// no-op.
void SoftCoinsReward::ReleaseInput() {
  if (lockedMap) lockedMap->EnableInput(this);
  lockedMap = nullptr;
}

// ---- TutorialMemoryShardReward ----

void TutorialMemoryShardReward::Describe(ClassDescription& is) {
  is.Extends<SoftCoinsReward>();
  is.Named("TutorialMemoryShardReward");
}

// Frees the map even if the object is destroyed halfway through GoToGateAndBack, before that
// routine resets the two locks itself.
void TutorialMemoryShardReward::WhenDestroyed() {
  SoftCoinsReward::WhenDestroyed();
  if (MapController* map = MapController::Current()) map->lockAutoMove = map->lockMove = false;
}

bool TutorialMemoryShardReward::ExecuteForTutorial() {
  Start(Perform(LogiChain()));
  return true;
}

Routine TutorialMemoryShardReward::LogiChain() {
  LaunchInitAsyncExecution();
  // The camera's distance is read as the argument, before the camera moves, so it is the place to
  // return to.
  if (CanFlyToGate())
    co_await GoToGateAndBack(MapController::Current()->moveCameraBehaviour->T_CurrentDistance);
  else
    LaunchFinishAsyncExecution();
  // This is the event declared in this class, which hides the one of SoftCoinsReward. Listeners to
  // the base class's event aren't told.
  OnMemoryShardRewardReached();
}

}  // namespace qv
