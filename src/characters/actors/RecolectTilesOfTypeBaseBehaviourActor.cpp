/*
 * Removes the wanted tiles from the board and lets a copy of each one fly to a target object. The
 * disabling of the behaviour only sets hasToCollect; the work waits for the next LogicChain, which
 * raises OnRecollect and then runs RecollectTiles. That routine locks the tiles, starts one flight
 * per tile and ends when the last copy has arrived. The helper at the end listens to OnRecollect
 * and takes matching entries out of the active board's spawners, which therefore happens before
 * the first tile is removed.
 */
#include "characters/actors/RecolectTilesOfTypeBaseBehaviourActor.h"

#include "board/AbstractTile.h"
#include "board/BoardLookUps.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardPiece.h"
#include "board/TileLock.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/flights/Transient.h"
#include "core/LevelHolds.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"

namespace qv {

void RecolectTilesOfTypeBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Named("RecolectTilesOfTypeBaseBehaviourActor");
  is.Field("toRecolectTilesData", &RecolectTilesOfTypeBaseBehaviourActor::toRecolectTilesData);
  is.Field("isSteppedRecollection", &RecolectTilesOfTypeBaseBehaviourActor::isSteppedRecollection);
  is.Field("timeBetweenSteps", &RecolectTilesOfTypeBaseBehaviourActor::timeBetweenSteps);
  is.Field("hasNormalDestruction", &RecolectTilesOfTypeBaseBehaviourActor::hasNormalDestruction);
  is.Field("collectAnimSpeed", &RecolectTilesOfTypeBaseBehaviourActor::collectAnimSpeed);
  is.Field("collectAnimCurve", &RecolectTilesOfTypeBaseBehaviourActor::collectAnimCurve);
  is.Field("targetAnimTransform", &RecolectTilesOfTypeBaseBehaviourActor::targetAnimTransform);
  is.Field("trailToFakeTail", &RecolectTilesOfTypeBaseBehaviourActor::trailToFakeTail);
  is.Field("trailOffset", &RecolectTilesOfTypeBaseBehaviourActor::trailOffset);
}

void RecolectTilesOfTypeBaseBehaviourActor::WhenCreated() {
  AbstractBaseBehaviourActor::WhenCreated();
  if (!targetAnimTransform) targetAnimTransform = Object();
  // The event is shared by all behaviours, so the handler has to compare the sender with its own
  // behaviour.
  arming = BaseBehaviour::OnActionDisabled.Subscribe(
      this, &RecolectTilesOfTypeBaseBehaviourActor::HandleOnActionDisabled);
}

void RecolectTilesOfTypeBaseBehaviourActor::HandleOnActionDisabled(BaseBehaviour& behaviour) {
  if (baseBehaviour == &behaviour) hasToCollect = true;
}

Routine RecolectTilesOfTypeBaseBehaviourActor::LogicChain() {
  // Clearing the flag and ending the subscription together make this a one-time action: nothing
  // can set the flag again.
  if (std::exchange(hasToCollect, false)) {
    arming.End();
    OnRecollect();
    co_await RecollectTiles();
  }
  // A turn with nothing to collect still takes until the next frame.
  co_await NextFrame();
}

bool RecolectTilesOfTypeBaseBehaviourActor::IsWanted(const AbstractTile& tile) const {
  return std::ranges::any_of(toRecolectTilesData, [&](const SpecificSenderData& kind) {
    return kind.Matches(tile.tileType, tile.tileColor);
  });
}

Routine RecolectTilesOfTypeBaseBehaviourActor::RecollectTiles() {
  using enum TileAbility;
  // As a local of the routine, the hold lasts until all flights below have been awaited.
  const Hold unstable(LevelHolds::unstableBoard, this);
  // Lock all wanted tiles first, so that those that are collected later don't fall into the gaps of the
  // others.
  std::vector<std::pair<Ref<AbstractTile>, TileLock>> wanted;
  for (AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard())
    if (IsWanted(*tile) && IsAtRest(*tile))
      wanted.emplace_back(tile, TileLock(*tile, {FALL, BE_MATCHED, BE_MOVED, BE_TARGETED}, this));

  std::vector<RoutineRef> flights;
  for (const auto& entry : wanted) {
    // Check again, because stepped collection waits between tiles, and a tile may have gone or
    // started to move in the meantime.
    if (!entry.first || !IsAtRest(*entry.first)) continue;
    flights.push_back(Start(RecollectSpecificTile(entry.first)));
    // The wait also follows the last tile: four tiles at 0.15 s start at 0, 0.15, 0.3 and 0.45 s,
    // and the loop ends at 0.6 s.
    if (isSteppedRecollection) co_await Seconds(timeBetweenSteps);
  }
  for (const RoutineRef& flight : flights) co_await flight;
}

Routine RecolectTilesOfTypeBaseBehaviourActor::RecollectSpecificTile(Ref<AbstractTile> tile) {
  // Copy the look while the tile still exists. A tile without graphics gets no copy and is removed
  // without a flight.
  const Transient flying(tile->Graphics() ? CopyLookOf(*tile) : nullptr);
  if (flying.object) {
    Dress(*flying.object);
    // Hide the original, or it would be seen together with its copy.
    tile->Graphics()->HideRenderer();
  }
  hasNormalDestruction ? tile->Destroy() : tile->RemoveAtOnce();
  Match3Manager::Instance()->logic->AskForStableBoard();
  if (!flying.object) co_return;
  const vec3 start = flying.object->Place().Position();
  // Only x and y come from the target. The copy keeps its own z, so its depth doesn't change on
  // the way.
  const vec3 mark(vec2(ToBoardPosition(*targetAnimTransform)), start.z);
  co_await MoveTo(flying.object, mark, SecondsOfFlight(start, collectAnimSpeed)).Ease(collectAnimCurve);
}

// Draws the flying copy above the other tiles and adds its trail.
void RecolectTilesOfTypeBaseBehaviourActor::Dress(SceneObject& flying) const {
  for (Renderer* drawing : flying.FindAllInTree<Renderer>()) {
    drawing->SetSortingLayer("TileFront");
    // Adding the same number to each part keeps their order among themselves: 1 and 2 become 6 and
    // 7.
    drawing->order += 5;
  }
  if (SceneObject* trail = PlayEffectOn(trailToFakeTail, flying)) {
    trail->Place().SetLocalPosition(trailOffset);
    trail->layer = flying.layer;
  }
}

// ---- The spawners ----

void RemoveRuleFromSpawnersBaseBehaviourHelper::Describe(ClassDescription& is) {
  is.Named("RemoveRuleFromSpawnersBaseBehaviourHelper");
  is.Field("toRemoveFromSpawnersData", &RemoveRuleFromSpawnersBaseBehaviourHelper::toRemoveFromSpawnersData);
  is.Field("recollect", &RemoveRuleFromSpawnersBaseBehaviourHelper::recollect, ClassDescription::FROM_OBJECT);
}

void RemoveRuleFromSpawnersBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  recollect->OnRecollect.Subscribe(this,
                                   &RemoveRuleFromSpawnersBaseBehaviourHelper::RemoveRuleEntriesFromSpawners);
}

// An entry goes if at least one kind matches it. A kind with isByColor skips entries with
// randomColor, while a kind without isByColor can remove those too. Spawners of boards other than
// the active one keep their rules.
void RemoveRuleFromSpawnersBaseBehaviourHelper::RemoveRuleEntriesFromSpawners() {
  const auto isRemoved = [this](const RuleEntry& entry) {
    return std::ranges::any_of(toRemoveFromSpawnersData, [&](const SpecificSenderData& kind) {
      // Removing the tiles of one colour must not remove entries that spawn a random colour.
      return !(kind.isByColor && entry.randomColor) &&
             kind.Matches(entry.RuleTileType(), entry.RuleTileColor());
    });
  };
  for (const Ref<TileSpawnerBehavior>& spawner : TileSpawnerBehavior::allTileSpawners)
    if (spawner->BoardPiece().GetBoardData() == ActiveBoardData()) spawner->RemoveSpawnEntries(isRemoved);
}

}  // namespace qv
