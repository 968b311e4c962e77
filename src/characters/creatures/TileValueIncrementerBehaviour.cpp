/*
 * Raises the value of chosen tiles by shooting a spark at each. LogicChain picks the targets
 * first, plays the animation, waits, and then launches one routine per target, all kept in
 * flights. Each routine raises its tile's value when its spark lands. The action ends once no
 * flight is running, and ExitActionState stops those that still are.
 */
#include "characters/creatures/TileValueIncrementerBehaviour.h"

#include "board/AbstractTile.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/flights/Transient.h"
#include "core/AudioEventsBroadcaster.h"
#include "effects/tags/TileIncremented.h"
#include "engine/flow/BoardSpace.h"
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
  // The targets are fixed before the delay, so a tile may be gone by the time its spark is due.
  // That is why they are held as Refs and tested again before launch and on landing.
  const std::vector<Ref<AbstractTile>> tiles = GetTilesToIncrementValue();
  DisableTriggerAndCounter();
  DoAnimation();
  OnIncrementStart(*this);
  co_await Seconds(onIncrementAnimationDelay);
  co_await SpawnAndSendGraphicsToTargets(tiles);
  co_await NextFrame();
  OnIncrementDone(*this);
}

void TileValueIncrementerBehaviour::ExitActionState(FSM::FSMState* nextState) {
  // The exchange leaves flights empty for the next action. Nothing else removes finished flights
  // from the list.
  for (RoutineRef& flight : std::exchange(flights, {})) flight.Stop();
  CreatureBehaviour::ExitActionState(nextState);
}

std::vector<Ref<AbstractTile>> TileValueIncrementerBehaviour::GetTilesToIncrementValue() const {
  return PickWantedTiles(numberOfAffectedtiles, &Object());
}

// ---- Sparks ----

Routine TileValueIncrementerBehaviour::SpawnAndSendGraphicsToTargets(
    std::vector<Ref<AbstractTile>> targetTiles) {
  // A tile that is listed three times gets three sparks and is raised three times, each time by
  // ammountToIncrementValue. The list is passed by value, so it stays alive while this routine
  // waits between launches.
  for (const Ref<AbstractTile>& tile : targetTiles) {
    if (!tile) continue;
    flights.push_back(Start(SpawnAndSendGraphicToTile(tile)));
    AudioEventsBroadcaster::SendAudioEvent("DrennosLayout_ThuddoBrivo_Shoot");
    // Compares addresses, not tiles: the last tile may also occur earlier in the list, and the
    // pause after that launch would be lost. Three targets with a delay of 0.25 start at about 0,
    // 0.25 and 0.5 seconds.
    if (isSteppedTrailLaunch && &tile != &targetTiles.back()) co_await Seconds(steppedLaunchDelay);
  }
  while (std::ranges::any_of(flights, &RoutineRef::IsRunning)) co_await NextFrame();
}

Routine TileValueIncrementerBehaviour::SpawnAndSendGraphicToTile(Ref<AbstractTile> tile) {
  Transient spark(travelGraphicPrefab
                      ? &SpawnAmongEffects(*travelGraphicPrefab, ToBoardPosition(*travelOriginPoint))
                      : nullptr);
  // Read once at launch, so the spark doesn't follow a tile that moves during the flight.
  const vec3 goal = tile->Place().Position();
  co_await MoveTo(spark.object, goal, SecondsOfFlight(goal, graphicTravelSpeed)).Ease(trailsAnimCurve);
  // Taking the object out of the Transient hands it over to LetFadeAway, so that it can outlive
  // this routine.
  if (spark.object) LetFadeAway(*std::exchange(spark.object, nullptr));
  IncrementValueOfTile(tile.Get());
}

// Accepts null, since the tile may have vanished during the flight. A tile that is already being
// destroyed isn't raised either.
void TileValueIncrementerBehaviour::IncrementValueOfTile(AbstractTile* tileToIncrementValue) const {
  if (tileToIncrementValue && !tileToIncrementValue->IsDestroying())
    TileIncremented::Raise(*tileToIncrementValue, ammountToIncrementValue, incrementedTagPrefab.Get());
}

}  // namespace qv
