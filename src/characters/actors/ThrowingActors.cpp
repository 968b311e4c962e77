/*
 * Runs the part of a character's turn in which objects fly at the chosen cells. The shared chain
 * starts one throw per target, numbers it, and then waits for all of them, so the turn goes on
 * after the last flight. One kind of throw applies the final logic when its tile copy lands. The
 * other applies it in mid-flight, as soon as its object comes near the cell. Both hold the flying
 * object in a local Transient that belongs to the throw's coroutine.
 */
#include "characters/actors/ThrowingActors.h"

#include "board/AbstractBoardPiece.h"
#include "characters/flights/Transient.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "core/objects/Hierarchy.h"
#include "core/objects/SpriteUtils.h"
#include "engine/flow/BoardSpace.h"
#include "platform/animate/Tweens.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Layers.h"
#include "platform/object/World.h"

namespace qv {

void AbstractThrowingActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Field("spawnTilesInSteps", &AbstractThrowingActor::spawnTilesInSteps);
  is.Field("timeBetweenSteps", &AbstractThrowingActor::timeBetweenSteps);
  is.Field("onFakeTileReachesLogic", &AbstractThrowingActor::onFakeTileReachesLogic);
}

Routine AbstractThrowingActor::LogicChain() {
  // Works on a copy, because this coroutine pauses between throws and the behaviour's list could
  // change in the meantime.
  const std::vector<Ref<AbstractBoardPiece>> targetPieces = baseBehaviour->targetPieces;
  std::vector<RoutineRef> flights;
  for (const Ref<AbstractBoardPiece>& piece : targetPieces) {
    // A missing piece uses up no number, since the number is the count of flights started so far.
    // If the second of three pieces is missing, the throws are numbered 0 and 1.
    if (!piece) continue;
    flights.push_back(Start(Throw(piece, flights.size())));
    if (spawnTilesInSteps) co_await Seconds(timeBetweenSteps);
  }
  // The objects may still be in the air here. Without any throw, the hook isn't called.
  if (!flights.empty()) WhenAllAreThrown();
  for (const RoutineRef& flight : flights) co_await flight;
  // Makes the chain last at least one frame, even if there was nothing to throw at.
  co_await NextFrame();
}

// ---- Throws from the character ----

void ThrowFakeTileAtBaseBehaviourActor::Describe(ClassDescription& is) {
  using Thrower = ThrowFakeTileAtBaseBehaviourActor;
  is.Extends<AbstractThrowingActor>();
  is.Named("ThrowFakeTileAtBaseBehaviourActor");
  is.Field("fakeTileRendererName", &Thrower::fakeTileRendererName);
  is.Field("trailFakeTilePrefab", &Thrower::trailFakeTilePrefab);
  is.Field("effectAfterSpawnPrefab", &Thrower::effectAfterSpawnPrefab);
  is.Field("originAnimTransform", &Thrower::originAnimTransform);
  is.Field("placingSpeed", &Thrower::placingSpeed);
  is.Field("animCurve", &Thrower::animCurve);
  is.Field("timeToDestroyFakeTile", &Thrower::timeToDestroyFakeTile);
  is.Field("customLayerFakeTile", &Thrower::customLayerFakeTile);
  is.AfterReading(&Thrower::CheckNames);
}

void ThrowFakeTileAtBaseBehaviourActor::CheckNames(Reading& reading) {
  if (!FindTemplate(fakeTileRendererName))
    reading.ReportProblem("\"fakeTileRendererName\" must be the path of a template");
  if (!customLayerFakeTile.empty() && LayerNames::Render().Number(customLayerFakeTile) < 0)
    reading.ReportProblem("\"customLayerFakeTile\" must be a render layer");
}

Routine ThrowFakeTileAtBaseBehaviourActor::Throw(Ref<AbstractBoardPiece> targetPiece, std::size_t number) {
  if (number == 0) Debug::Log("<color=yellow>throwing fake tiles</color>");
  Transient fakeTile(SpawnFakeTile());
  // The landing point is fixed before the flight, so the object flies to this spot even if the
  // piece moves on the way.
  const vec3 target = targetPiece->Place().Position();
  OnThrowFakeTile(*this, *targetPiece);
  co_await MoveTo(fakeTile.object, target, SecondsOfFlight(target, placingSpeed)).Ease(animCurve);
  baseBehaviour->FinalLogicChooser(onFakeTileReachesLogic, targetPiece.Get());
  ShowOnBoard(effectAfterSpawnPrefab, target, 2);
  fakeTile.Linger(timeToDestroyFakeTile);
}

SceneObject& ThrowFakeTileAtBaseBehaviourActor::SpawnFakeTile() const {
  const SceneObject* model = FindTemplate(fakeTileRendererName);
  if (!model) throw std::invalid_argument("unknown template " + fakeTileRendererName);
  const SceneObject& origin = originAnimTransform ? *originAnimTransform : Object();
  return CopyTile(*model, SceneryToBoard(origin.Place().Position()));
}

SceneObject& ThrowFakeTileAtBaseBehaviourActor::CopyTile(const SceneObject& fakeTilePrefab,
                                                         vec3 worldOriginPosition) const {
  // If the template shows a sprite, only that picture is copied. Otherwise the whole template is
  // spawned. The free function needs its qualified name, because the member of the same name hides
  // it.
  const auto* picture = fakeTilePrefab.Find<SpriteRenderer>();
  SceneObject& copy = picture && picture->sprite
                          ? qv::CopyTile(*picture->sprite, fakeTilePrefab, worldOriginPosition)
                          : SpawnAmongEffects(fakeTilePrefab, worldOriginPosition);
  copy.name = "Copy of " + fakeTilePrefab.name;
  if (trailFakeTilePrefab) {
    SceneObject& trail =
        GetWorld().Instantiate(*trailFakeTilePrefab, worldOriginPosition, {1, 0, 0, 0}, &copy);
    trail.layer = copy.layer;
  }
  // Must come after the trail is attached, so that the custom layer also replaces the layer of the
  // trail.
  if (!customLayerFakeTile.empty()) SetLayerRecursively(copy, customLayerFakeTile);
  return copy;
}

// ---- Flights across the screen ----

void ThrowGraphicAndMoveByBaseBehaviour::Describe(ClassDescription& is) {
  using Launcher = ThrowGraphicAndMoveByBaseBehaviour;
  is.Extends<AbstractThrowingActor>();
  is.Named("ThrowGraphicAndMoveByBaseBehaviour");
  is.Field("graphicPrefab", &Launcher::graphicPrefab);
  is.Field("travelCoords", &Launcher::travelCoords);
  is.Field("moveSpeed", &Launcher::moveSpeed);
  is.Field("moveAnimCurve", &Launcher::moveAnimCurve);
  is.Field("distanceFromTileToDoLogic", &Launcher::distanceFromTileToDoLogic);
  is.Field("movementAudioEvent", &Launcher::movementAudioEvent);
}

Routine ThrowGraphicAndMoveByBaseBehaviour::Throw(Ref<AbstractBoardPiece> targetPiece, std::size_t number) {
  // Without a route or a prefab, the throw ends at once and the final logic isn't applied.
  if (travelCoords.empty() || !graphicPrefab) co_return;
  const vec3 target = targetPiece->Place().Position();
  const Transient graphic(SpawnAmongEffects(*graphicPrefab, target));
  AudioEventsBroadcaster::SendAudioEvent(movementAudioEvent);
  // Routes are reused in order: with three routes, throws 0 to 4 take the routes 0, 1, 2, 0 and 1.
  const Tween flight =
      travelCoords[number % travelCoords.size()].Fly(*graphic.object, target, moveSpeed, moveAnimCurve);
  OnThrowFakeTile(*this, *targetPiece);

  co_await ComeNear(graphic.object, flight, target, distanceFromTileToDoLogic);
  // The object may have vanished during the flight. In that case, the logic is skipped.
  if (graphic.object)
    baseBehaviour->FinalLogicChooser(onFakeTileReachesLogic, targetPiece.Get(), graphic.object.Get());
  // Keeps the coroutine, and with it the local Transient, alive until the object has finished its
  // route.
  co_await flight;
}

}  // namespace qv
