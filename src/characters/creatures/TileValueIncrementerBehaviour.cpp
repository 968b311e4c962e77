#include "characters/creatures/TileValueIncrementerBehaviour.h"

#include "board/AbstractTile.h"
#include "board/BoardLookUps.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/director/CollectTilesActionController.h"
#include "core/AudioEventsBroadcaster.h"
#include "effects/tags/TileIncremented.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

void TileValueIncrementerBehaviour::Describe(ClassDescription& is) {
  using Robot = TileValueIncrementerBehaviour;
  is.Extends<CreatureBehaviour>();
  is.Named("TileValueIncrementerBehaviour");
  is.Field("numberOfAffectedtiles", &Robot::numberOfAffectedtiles);
  is.Field("ammountToIncrementValue", &Robot::ammountToIncrementValue);
  is.Field("incrementedTagPrefab", &Robot::incrementedTagPrefab);
  is.Field("travelGraphicPrefab", &Robot::travelGraphicPrefab);
  is.Field("graphicTravelSpeed", &Robot::graphicTravelSpeed);
  is.Field("travelOriginPoint", &Robot::travelOriginPoint);
  is.Field("trailsAnimCurve", &Robot::trailsAnimCurve);
  is.Field("onIncrementAnimationDelay", &Robot::onIncrementAnimationDelay);
  is.Field("isSteppedTrailLaunch", &Robot::isSteppedTrailLaunch);
  is.Field("steppedLaunchDelay", &Robot::steppedLaunchDelay);
}

Routine TileValueIncrementerBehaviour::LogicChain() {
  const std::vector<Ref<AbstractTile>> tiles = GetTilesToIncrementValue();
  StandDown();
  DoAnimation();
  OnIncrementStart(*this);
  co_await Seconds(onIncrementAnimationDelay);
  co_await SpawnAndSendGraphicsToTargets(tiles);
  co_await NextFrame();
  OnIncrementDone(*this);
}

void TileValueIncrementerBehaviour::ExitActionState(FSM::FSMState* nextState) {
  for (RoutineRef& flight : std::exchange(flights, {})) flight.Stop();
  CreatureBehaviour::ExitActionState(nextState);
}

// ---- Which tiles ----

std::vector<DestroyTilesPair> TileValueIncrementerBehaviour::OpenPairs() const {
  std::vector<DestroyTilesPair> pairs;
  for (const auto& collector : CollectTilesActionController::allCollectTilesActionController)
    if (collector && &collector->Object() != &Object()) pairs.push_back(collector->tilePair);
  const std::vector<AbstractWinCondition*> goals =
      Match3Manager::Instance()->WinConditions()->GetWinConditions();
  if (const auto* goal = goals.empty() ? nullptr : dynamic_cast<WinCollectTiles*>(goals.front()))
    pairs.insert(pairs.end(), goal->destroyTiles.begin(), goal->destroyTiles.end());
  std::erase_if(pairs, [](const DestroyTilesPair& pair) { return pair.Pending() < 1; });
  return pairs;
}

std::vector<Ref<AbstractTile>> TileValueIncrementerBehaviour::GetTilesToIncrementValue() const {
  const std::vector<DestroyTilesPair> pairs = OpenPairs();
  std::vector<Ref<AbstractTile>> candidates, chosen;
  for (AbstractTile* tile : GetTilesOnBoard(IsPlainTarget))
    for (const DestroyTilesPair& pair : pairs)
      if (pair.Matches(tile->tileType, tile->tileColor)) candidates.push_back(tile);
  while (!candidates.empty() && std::ssize(chosen) < numberOfAffectedtiles)
    chosen.push_back(TakeAny(candidates));
  return chosen;
}

// ---- The sparks ----

Routine TileValueIncrementerBehaviour::SpawnAndSendGraphicsToTargets(
    std::vector<Ref<AbstractTile>> targetTiles) {
  for (const Ref<AbstractTile>& tile : targetTiles) {
    if (!tile) continue;
    flights.push_back(Start(SpawnAndSendGraphicToTile(tile)));
    AudioEventsBroadcaster::SendAudioEvent("DrennosLayout_ThuddoBrivo_Shoot");
    if (isSteppedTrailLaunch && &tile != &targetTiles.back()) co_await Seconds(steppedLaunchDelay);
  }
  while (std::ranges::any_of(flights, &RoutineRef::IsRunning)) co_await NextFrame();
}

Routine TileValueIncrementerBehaviour::SpawnAndSendGraphicToTile(Ref<AbstractTile> tile) {
  const Ref<SceneObject> spark = PlayEffect(travelGraphicPrefab, OnBoardBefore(*travelOriginPoint));
  co_await MoveTo(spark, tile->Place().Position(), AtSpeed(graphicTravelSpeed)).Ease(trailsAnimCurve);
  if (spark) LetFadeAway(*spark);
  IncrementValueOfTile(tile.Get());
}

void TileValueIncrementerBehaviour::IncrementValueOfTile(AbstractTile* tileToIncrementValue) const {
  if (tileToIncrementValue && !tileToIncrementValue->IsDestroying())
    TileIncremented::Raise(*tileToIncrementValue, ammountToIncrementValue, incrementedTagPrefab.Get());
}

}  // namespace qv
