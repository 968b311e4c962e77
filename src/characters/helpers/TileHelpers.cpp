/*
 * Places, replaces, removes and marks tiles for the characters. The helpers react to events of
 * their behaviour, and the spawning and shooting helpers share ReplaceTileOn, which decides
 * whether a cell can take a new tile and which colour it gets. Changes to tiles end with a request
 * for a stable board, so that the board can settle again. The limiter works through the other
 * components on its object: it lowers the target count of the selecting actor and uses the
 * spawning helper to fill in what is missing. The marking helper listens to the selections of all
 * behaviours.
 */
#include "characters/helpers/TileHelpers.h"

#include "board/BoardLookUps.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/layout/LayoutTemplates.h"
#include "characters/actors/SelectingActors.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/flights/Transient.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/collecting/DropTile.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/goals/DropGoals.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Does nothing if the tile is moving or being destroyed, or if another tile is on its way to the cell. That
// can happen if the target wasn't locked.
void ReplaceTileOn(AbstractBoardPiece& piece, int type, int color) {
  AbstractTile* old = piece.Tile();
  const auto* cell = dynamic_cast<Match3BoardPiece*>(&piece);
  if (piece.IsEmpty() || (old ? old->IsMoving() || old->IsDestroying() : cell && cell->IsReserved())) return;
  // Colour 0 means that none was given. A new tile without a colour takes colour 3 from an old
  // tile of colour 3. If there is no old tile, or it has no colour either, a random one is drawn,
  // starting from 1.
  if (color == 0 && old) color = old->tileColor;
  if (color == 0) color = World::Current().random.Range(1, piece.BoardRenderer()->maximumNumBoardColors + 1);

  AbstractTile* made = piece.BoardRenderer()->SpawnSpecificTileAt(piece.BoardPosition(), type, color);
  // The old tile was looked up before the new one was spawned, so it can still be caged or removed
  // here. If nothing was spawned, the old tile stays.
  if (auto* crate = dynamic_cast<MetalGemBlockerTile*>(made); crate && old)
    crate->ForceInnerTileToCage(*old);
  else if (made && old)
    old->RemoveAtOnce();
  Match3Manager::Instance()->logic->AskForStableBoard();
}

// Takes the tile away without going through Destroy. The board still has to settle, because the
// cell is now empty.
void RemoveSilently(AbstractTile& tile) {
  tile.RemoveAtOnce();
  Match3Manager::Instance()->logic->AskForStableBoard();
}

}  // namespace

// ---- Spawning ----

void SpawnTileAtBaseBehaviourHelper::Describe(ClassDescription& is) {
  is.Named("SpawnTileAtBaseBehaviourHelper");
  is.Field("prefab", &SpawnTileAtBaseBehaviourHelper::prefab);
  is.Field("nameTileToSpawn", &SpawnTileAtBaseBehaviourHelper::nameTileToSpawn);
}

void SpawnTileAtBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  SubscribeToOwnBehaviour(BaseBehaviour::OnTileSpawnNeeded,
                          &SpawnTileAtBaseBehaviourHelper::SpawnTileOnBoard);
}

// Finds the template by name on the first call and keeps it in `prefab`. If the name is unknown or
// the template has no tile, `prefab` stays null and the next call searches again.
AbstractTile* SpawnTileAtBaseBehaviourHelper::GetTilePrefab() {
  if (SceneObject* model = prefab ? nullptr : layout::GetPrefabByName(nameTileToSpawn))
    prefab = model->Find<AbstractTile>();
  return prefab.Get();
}

void SpawnTileAtBaseBehaviourHelper::SpawnTileOnBoard(AbstractBoardPiece& targetPiece) {
  // The call also fills `prefab`, which the next line dereferences.
  if (!GetTilePrefab()) return LogError("A character cannot place the unknown tile \"{}\"", nameTileToSpawn);
  ReplaceTileOn(targetPiece, prefab->tileType, prefab->tileColor);
}

// ---- Destroying ----

void DestroyTileAtBaseBehaviourHelper::Describe(ClassDescription& is) {
  is.Named("DestroyTileAtBaseBehaviourHelper");
  is.Field("isNormalDestruction", &DestroyTileAtBaseBehaviourHelper::isNormalDestruction);
}

void DestroyTileAtBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  SubscribeToOwnBehaviour(BaseBehaviour::OnTileDestructionNeeded,
                          &DestroyTileAtBaseBehaviourHelper::DestroyTileOnBoard);
}

void DestroyTileAtBaseBehaviourHelper::DestroyTileOnBoard(AbstractBoardPiece& targetPiece) {
  AbstractTile* tile = targetPiece.Tile();
  if (!tile) return;
  // Both ways of removing the tile ask for a stable board. RemoveSilently does so itself.
  if (!isNormalDestruction) return RemoveSilently(*tile);
  tile->Destroy();
  Match3Manager::Instance()->logic->AskForStableBoard();
}

// ---- Shooting ----

void SteppedShotBaseBehaviourHelper::Describe(ClassDescription& is) {
  using Gun = SteppedShotBaseBehaviourHelper;
  is.Named("SteppedShotBaseBehaviourHelper");
  is.Field("shotPrefab", &Gun::shotPrefab);
  is.Field("impactEffectPrefab", &Gun::impactEffectPrefab);
  is.Field("shotAnimSpeed", &Gun::shotAnimSpeed);
  is.Field("shotAnimCurve", &Gun::shotAnimCurve);
  is.Field("aimAudioEvent", &Gun::aimAudioEvent);
  is.Field("shotAudioEvent", &Gun::shotAudioEvent);
  // replaceTile is read only if this is set.
  is.Field("ReplaceInsteadOfDestroy", &Gun::ReplaceInsteadOfDestroy);
  is.Field("replaceTile", &Gun::replaceTile);
}

void SteppedShotBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  SubscribeToOwnBehaviour(BaseBehaviour::OnSteppedShotNeeded,
                          &SteppedShotBaseBehaviourHelper::SteppedShotLogic);
  // Shots that are still in flight stop here, so they can't change the tiles after the board is
  // done.
  Match3Logic::OnBoardDone.Subscribe(this, [this] { StopRoutines(); });
}

// Runs across many frames, so the piece is held as a Ref and checked again after the flight. It
// must exist when the shot is fired, because its position is read right away.
Routine SteppedShotBaseBehaviourHelper::Shoot(Ref<AbstractBoardPiece> piece, vec3 origin) {
  // Keep holding off reshuffles, because the shot may still be flying when the turn ends and releases its own
  // hold.
  const Hold noReshuffle(LevelHolds::reshuffle, this);
  // Kept as a copy, so that the impact can still be shown there if the piece is gone by then.
  const vec3 target = piece->Place().Position();
  const Transient shot(SpawnAmongEffects(*shotPrefab, origin));
  AudioEventsBroadcaster::SendAudioEvent(aimAudioEvent);
  co_await MoveTo(shot.object, target, AtSpeed(shotAnimSpeed)).Ease(shotAnimCurve);

  // The tile is looked up only now, because the cell may hold a different one than when the shot
  // was fired.
  AbstractTile* tile = piece ? piece->Tile() : nullptr;
  // A tile that is moving, already being destroyed or indestructible is left alone. The impact
  // effect and its sound below follow in any case.
  if (tile && tile->Can(TileAbility::BE_DESTROYED) && !tile->IsDestroying() && !tile->IsMoving()) {
    // Neither replacing nor silent removal calls Destroy, so the burst is requested here, while
    // the tile still exists.
    if (tile->Graphics()) tile->Graphics()->SpawnDestroyRenderer();
    if (ReplaceInsteadOfDestroy)
      ReplaceTileOn(*piece, replaceTile.tileType, replaceTile.tileColor);
    else
      RemoveSilently(*tile);
  }
  ShowOnBoard(impactEffectPrefab, target);
  AudioEventsBroadcaster::SendAudioEvent(shotAudioEvent);
}

// ---- Limiting drop tiles ----

void DroppersSelectorLimiterBaseBehaviourHelper::Describe(ClassDescription& is) {
  is.Named("DroppersSelectorLimiterBaseBehaviourHelper");
}

void DroppersSelectorLimiterBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  auto* spawner = Object().Find<SpawnTileAtBaseBehaviourHelper>();
  // Without a spawning helper that places drop tiles, nothing is subscribed and this helper has no
  // effect. GetTilePrefab is used instead of the field because the tile may be given only by name.
  if (spawner && dynamic_cast<DropTile*>(spawner->GetTilePrefab()))
    SubscribeToOwnBehaviour(AbstractBaseBehaviour::OnActionStarted,
                            &DroppersSelectorLimiterBaseBehaviourHelper::HandleOnActionStarted);
}

// Checks at the start of each action whether this turn can place all the drop tiles that the goal
// still needs. With 3 targets per turn and 5 missing, nothing changes. With 2 missing, the turn
// gets 2 targets and becomes the last one. Exactly 3 missing also makes it the last.
void DroppersSelectorLimiterBaseBehaviourHelper::HandleOnActionStarted() {
  const auto goals = Match3Manager::Instance()->WinConditions()->GetWinConditions();
  auto* selector = Object().Find<SelectTargetsBaseBehaviourActor>();
  if (!selector || goals.empty() || !dynamic_cast<QVDropWinCondition*>(goals.front())) return;
  const int missing = selector->GetTargetsAmmountLimitedByDropWinCondition();
  if (missing > selector->ammountOfTargets) return;
  selector->ammountOfTargets = missing;
  baseBehaviour->DisableBehaviour();
  // Subscribed only in the last turn, because in earlier turns the tiles still missing are left to
  // later throws.
  SubscribeToOwnBehaviour(BaseBehaviour::OnActorActionPreFinished,
                          &DroppersSelectorLimiterBaseBehaviourHelper::SpawnMissingDropTiles);
}

// Places any drop tiles that are still missing, because the level couldn't be won without them. This happens
// if two of the last throws hit the same cell or if there were too few targets.
void DroppersSelectorLimiterBaseBehaviourHelper::SpawnMissingDropTiles() {
  // Once play is over, there is nothing left to fill in.
  if (!Match3Manager::Instance()->IsPlayRunning()) return;
  std::vector<AbstractTile*> places =
      GetTilesOnBoard([](const AbstractTile& tile) { return IsPlainTarget(tile) && IsAtRest(tile); });
  // The number is read once and counted down. Each picked tile leaves the list, so no cell is used
  // twice and no replaced tile is touched again. With 2 missing and only one suitable place, one
  // tile is placed and the loop ends.
  for (int missing = SelectTargetsBaseBehaviourActor::GetTargetsAmmountLimitedByDropWinCondition();
       missing > 0 && !places.empty(); --missing)
    Object().Find<SpawnTileAtBaseBehaviourHelper>()->SpawnTileOnBoard(
        *GetWorld().random.PickAndRemove(places)->BoardPiece());
}

// ---- Markers ----

void SpawnTargettingEffectBaseBehaviourHelper::Describe(ClassDescription& is) {
  is.Named("SpawnTargettingEffectBaseBehaviourHelper");
  is.Field("targettingEffectPrefab", &SpawnTargettingEffectBaseBehaviourHelper::targettingEffectPrefab);
}

void SpawnTargettingEffectBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  // Subscribes without comparing the sender, so selections by any behaviour are marked. Targets
  // that are gone or have no tile get no marker.
  SelectTargetsBaseBehaviourActor::OnTargetsSelected.Subscribe(this, [this](const auto& targets) {
    for (const Ref<AbstractBoardPiece>& piece : targets)
      if (piece && piece->Tile()) SpawntargettingEffect(piece->Tile()->Object(), targets);
  });
}

// Marks a tile. The marker is removed when the turn is over, because some tiles survive the turn, such as
// crates with several layers. The address of the target list identifies the behaviour that chose the tile.
void SpawnTargettingEffectBaseBehaviourHelper::SpawntargettingEffect(
    SceneObject& tile, const std::vector<Ref<AbstractBoardPiece>>& targets) {
  // The marker becomes a child of the tile, so it follows the tile when it moves.
  SceneObject& mark =
      GetWorld().Instantiate(*targettingEffectPrefab, tile.Place().Position(), {1, 0, 0, 0}, &tile);
  // The subscription belongs to the marker, not to this helper. Only the address of the list is
  // compared; its contents are not read, so it doesn't matter if they have changed since.
  BaseBehaviour::OnActorActionPreFinished.Subscribe(&mark, [&mark, &targets](const BaseBehaviour& done) {
    if (&done.targetPieces == &targets) mark.Destroy();
  });
}

}  // namespace qv
