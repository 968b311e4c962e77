/*
 * Lets drop tiles wait for the heroine instead of vanishing by themselves. HandleOnTileCreated
 * gives each new drop tile an action that runs before its destruction and passes the tile to
 * AskForDestruction. That puts it in the waiting list and starts her action if she is idle. While
 * the action runs, LogicChain collects the tiles within her reach in every frame, until the
 * animation clip calls OnYsmeraiDestroy. Collect then lets the tile's destruction go on.
 */
#include "characters/creatures/heroine/DropperDestroyer.h"

#include "board/goals/AbstractLoseCondition.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/creatures/heroine/YsmeraiAnimControllers.h"
#include "core/log/Debug.h"
#include "engine/collecting/DropTile.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/LayoutCameras.h"
#include "levelflow/QVGame.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void DropperDestroyer::Describe(ClassDescription& is) {
  is.Extends<CreatureBehaviour>();
  is.Named("DropperDestroyer");
  is.Field("animController", &DropperDestroyer::animController, ClassDescription::FROM_OBJECT);
  is.Field("collectPrefab", &DropperDestroyer::collectPrefab);
  is.Field("xRadius", &DropperDestroyer::xRadius);
  is.Field("destroyerPositionReference", &DropperDestroyer::destroyerPositionReference);
  is.Method("OnYsmeraiDestroy", &DropperDestroyer::OnYsmeraiDestroy);
}

void DropperDestroyer::InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) {
  CreatureBehaviour::InitComponent(jsonData, boardNumber);
  Match3TurnDirector::OnTileCreated.Subscribe(this, &DropperDestroyer::HandleOnTileCreated);
  Match3Logic::OnWinGame.Subscribe(this, [this] { animController->YsmeraiDoWin(); });
}

DropperDestroyer* GetAvailableDropperDestroyer() {
  auto* destroyer = World::Current().Find<DropperDestroyer>();
  return destroyer && destroyer->IsIdle() ? destroyer : nullptr;
}

// ---- Waiting drop tiles ----

void DropperDestroyer::HandleOnTileCreated(AbstractTile& tile) {
  auto* drop = dynamic_cast<DropTile*>(&tile);
  if (!drop || drop->tileType != TypeNamed("Drop")) return;
  // Returning false keeps the tile waiting until Collect calls FinishOneActionBeforeDestroy, while
  // true lets it go at once. The heroine is held as a Ref because a tile can outlive her.
  drop->AddActionBeforeDestroy([heroine = Ref<DropperDestroyer>(this), drop](AbstractTile&) {
    // Tiles on other boards don't wait for her.
    if (!heroine || !heroine->characterBehaviour->IsOnActiveBoard()) return true;
    heroine->AskForDestruction(*drop);
    return false;
  });
}

void DropperDestroyer::AskForDestruction(DropTile& tile) {
  // The hold is stored in the entry, so removing the entry, for whatever reason, also releases the
  // test for a lost level.
  waiting.push_back({tile, Hold(Match3Manager::Instance()->LoseCondition()->testBlock, this)});
  // If she is already busy, the tile needs no action of its own, because a running LogicChain
  // reads the list again in every frame.
  if (IsIdle()) ChangeStateToAction();
}

void DropperDestroyer::Unsubscribe() {
  CreatureBehaviour::Unsubscribe();
  // Clearing the list also drops its holds, which would otherwise go on blocking the test for a
  // lost level.
  waiting.clear();
}

void DropperDestroyer::CleanNullsInTilesList() {
  // A tile that went away without Collect would leave an entry whose hold is never released.
  if (std::erase_if(waiting, [](const WaitingDrop& drop) { return !drop.tile || drop.tile->IsGone(); }) > 0)
    Debug::Log("[DROPPER DESTROYER] FOUND DROP NULL");
}

std::vector<DropTile*> DropperDestroyer::CurrentTilesToDestroy() const {
  std::vector<DropTile*> tiles;
  for (const WaitingDrop& drop : waiting)
    if (drop.tile) tiles.push_back(drop.tile.Get());
  return tiles;
}

std::vector<DropTile*> DropperDestroyer::GetAllTilesClose() const {
  const QVGame& game = *QVGame::Instance();
  // Her reference point and the tiles are seen by different cameras, so they are compared as
  // fractions of the screen. A reference point at 0.25 with a radius of 0.5 reaches to 0.75, and a
  // tile exactly there is left out. There is no limit on the left.
  const float reach =
      game.Layout->firstPlaneCamera->WorldToViewport(destroyerPositionReference->Place().Position()).x +
      xRadius;
  std::vector<DropTile*> tiles = CurrentTilesToDestroy();
  std::erase_if(tiles, [&](const DropTile* drop) {
    return game.ortographicCamera->WorldToViewport(drop->Place().Position()).x >= reach;
  });
  return tiles;
}

// ---- Action ----

Routine DropperDestroyer::LogicChain() {
  // Has to be reset before the animation starts, or the previous strike would end the loop at
  // once.
  hasStruck = false;
  animController->DoActionDestroy();
  while (!hasStruck) {
    // Collect removes entries from waiting. That doesn't disturb this loop, which runs over a
    // separate list.
    for (DropTile* drop : GetAllTilesClose()) Collect(*drop);
    CleanNullsInTilesList();
    co_await NextFrame();
  }
}

void DropperDestroyer::Collect(DropTile& drop) {
  ShowOnBoard(collectPrefab, drop.Place().Position());
  SendSpecificTileToUI::AddTileToExcludeListSendToUI(drop);
  drop.FinishOneActionBeforeDestroy();
  // Only the address of the tile is compared, as its destruction may already have gone on. If its
  // Ref is empty by now, CleanNullsInTilesList removes the entry in the same frame.
  std::erase_if(waiting, [&](const WaitingDrop& known) { return known.tile.Get() == &drop; });
}

}  // namespace qv
