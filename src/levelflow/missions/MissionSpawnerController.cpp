/*
 * Adds a mission's tiles to a level and reports how many were collected. A controller is created
 * if the missions manager returns a mission for the selected level; it gives its tile template to
 * the board renderers and its spawn rule to the spawners. A destroyed mission tile flies to the
 * indicator, and its arrival raises deletedTiles. That total goes to the manager through KeepTiles
 * after a win and through CollectTiles when the free fall has finished.
 */
#include "levelflow/missions/MissionSpawnerController.h"

#include "app/atlases/AtlasLoader.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/log/Debug.h"
#include "data/BlackBoard.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "levelflow/counters/FakeTile.h"
#include "levelflow/missions/MissionTile.h"
#include "levelflow/missions/MissionTileIndicator.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/object/World.h"

namespace qv {

void MissionSpawnerController::Describe(ClassDescription& is) {
  is.Extends<ProbabilitySpawnerController>();
  is.Named("MissionSpawnerController");
  is.Field("maxTilesToSpawnInLevel", &MissionSpawnerController::maxTilesToSpawnInLevel);
  is.Field("maxProbability", &MissionSpawnerController::maxProbability);
}

void MissionSpawnerController::SetUpForChosenLevel() {
  MissionsManager* missions = MissionsManager::Current();
  if (!missions) return;
  const BlackBoard& chosen = *BlackBoard::Instance();
  const CollectMissionRecord mission = missions->BeginLevel(chosen.chapterName, chosen.levelNumber);
  if (!mission) return;
  // The first entry of each list is used, so a level spawns one type of mission tile.
  const CollectTileData& kind = mission->tileTypesToCollect.front();
  auto& spawner = World::Current().NewObject(GO_NAME_MISSION_SPAWNER).Add<MissionSpawnerController>();
  spawner.InitData(
      {kind.tileType, mission->tileTypesCollected.front().count, kind.count, kind.color, kind.icon});
  missions->ActivateTileCollecting(spawner);
}

void MissionSpawnerController::InitData(const MissionTileData& data) {
  missionTileData = data;
  // With 15 of 20 collected, 5 remain to spawn. With 2 of 20, the 18 missing are cut to the
  // default limit of 7. A completed mission gives 0 instead of a negative number.
  totalTilesToSpawn = std::clamp(data.total - data.current, 0, maxTilesToSpawnInLevel);
  maxTilesOnBoard = 3;
  maxTilesToSpawnPerTurn = 1;

  auto* model = FindTemplate<MissionTile>("templates/board/QVTile_MissionTile");
  // Set the picture's name on the template, before tiles are created from it.
  model->rendererName = data.rendererName;
  for (SceneObject* root : Object().GetScene()->Roots())
    for (Match3BoardRenderer* board : root->FindAllInTree<Match3BoardRenderer>(Search::ALL))
      board->tileTemplates.push_back(model->Object());
  // Reduce the rule to a single entry, so that it yields nothing but the mission tile.
  spawnRule->ruleEntries.assign(1, RuleEntry(model->tileType));
  spawnRule->ruleEntries.front().tileToSpawn = model;

  // The interface may not exist yet, so try now and again when it is initialised. SetUpCounter
  // returns early if there already is an indicator.
  SetUpCounter();
  ILevelInterface::OnQVUiInitialized.Subscribe(this, &MissionSpawnerController::SetUpCounter);
  InitComponent();
}

// Keeps counting tiles that are destroyed during the free fall, although no new ones are added then.
void MissionSpawnerController::InitComponent() {
  ProbabilitySpawnerController::InitComponent();
  MissionTile::OnWillDestroy.Subscribe(this, &MissionSpawnerController::SendToCounter);
  Match3Logic::OnFreeFallFinished.Subscribe(this, &MissionSpawnerController::HandOver);
}

int MissionSpawnerController::MissionTileType() { return TileTypeAsset::Get().GetTileByName("MissionTile"); }

// ---- Adding tiles ----

void MissionSpawnerController::CheckSpawners() {
  // Skip spawners that no longer exist and those that don't accept mission tiles.
  for (const Ref<TileSpawnerBehavior>& spawner : spawners)
    if (spawner && spawner->canSpawnMissionTiles) spawner->AddSpecialSpawnRule(*spawnRule);
}

bool MissionSpawnerController::CanSpawnByProbability() {
  // Recalculate before the base class decides, because the value changes during the level. A
  // forced attempt uses 100 and thereby bypasses maxProbability.
  probability = forceTrySpanwnOnNextMove ? 100 : CalculeProbability();
  return ProbabilitySpawnerController::CanSpawnByProbability();
}

// With 14 of 20 moves left, 30 percent are used; if half the goals are complete, the result is 50.
// At 90 percent, the default limit makes it 60. Without a move limit, used counts as 100, so the
// limit itself is returned. Requiring StartMoves() > 0 also prevents a division by zero.
int MissionSpawnerController::CalculeProbability() const {
  const AbstractLoseCondition* moves = Match3Manager::Instance()->LoseCondition();
  const AbstractWinCondition* goals = Match3Manager::Instance()->WinConditions();
  const bool isLimited = moves && moves->CountsMoves() && moves->StartMoves() > 0;
  const int used =
      isLimited ? 100 * (moves->StartMoves() - moves->RemainingMoves()) / moves->StartMoves() : 100;
  const int reached = goals ? static_cast<int>(goals->CalculateObjectiveProgress() * 100) : 0;
  return std::clamp(std::max(used, reached), 0, maxProbability);
}

// ---- Counting tiles ----

MissionTileIndicator* MissionSpawnerController::Indicator() const { return missionIndicator.Get(); }

void MissionSpawnerController::SetUpCounter() {
  // The cast gives access to the interface's scene object, and yields null while there is no
  // interface.
  const auto* screen = dynamic_cast<Component*>(QVGame::Instance()->UI());
  if (missionIndicator || !screen) return;
  missionIndicator = GetWorld().Instantiate(
      *FindTemplate<MissionTileIndicator>("templates/counters/MissionTileIndicatorVersus"),
      screen->Object().Child("Top/RightContainer"));
  missionIndicator->Init(AtlasLoader::Active().GetGameSpriteFromAtlas(missionTileData.rendererName),
                         missionTileData.current, missionTileData.total);
}

void MissionSpawnerController::SendToCounter(MissionTile& tile) {
  if (!missionIndicator) return Debug::Log("<color=red>MISSION TILE INDICATOR NULL</color>");
  // The flight may outlast this controller or its indicator, so hold a Ref and check both on
  // arrival. The tile is counted here, not when it is destroyed, which keeps deletedTiles equal to
  // the number shown.
  const auto arrive = [self = Ref<MissionSpawnerController>(this)](SceneObject&) {
    if (!self || !self->missionIndicator) return;
    self->missionIndicator->SetCount(++self->deletedTiles);
    // A tile that lands after the win changes the total, so report it again.
    if (self->isWon) self->KeepTiles();
  };
  FakeTile::CreateFakeTileAndMoveBetweenCameras(tile, missionIndicator->image->Object(), {}, {}, arrive);
}

// Passes the total for this level, not the increase since the last call. After HandOver has
// delivered the tiles, nothing more is reported.
void MissionSpawnerController::KeepTiles() {
  isWon = true;
  if (MissionsManager* missions = MissionsManager::Current(); missions && !collected)
    missions->KeepTiles(CollectedTileData());
}

void MissionSpawnerController::HandOver() {
  // The exchange makes the delivery happen once. It is evaluated last, so collected stays false if
  // there is no manager.
  if (MissionsManager* missions = MissionsManager::Current(); missions && !std::exchange(collected, true))
    missions->CollectTiles(CollectedTileData());
}

}  // namespace qv
