/*
 * Launches a spark from the character to each chosen tile and raises the tile's value on impact.
 * OnEnter picks the targets and starts one routine that launches the flights, waits for them all
 * and then finishes the action. Each flight is a routine of its own, so flights can overlap.
 */
#include "characters/lists/actions/IncrementValueTileAction.h"

#include "board/AbstractTile.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "characters/lists/actions/PlacementActions.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/utils/CameraBlend.h"
#include "effects/tags/TileIncremented.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void IncrementValueTileActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("IncrementValueTileAction");
  is.Field("numAffectedTiles", &IncrementValueTileActionData::numAffectedTiles);
  is.Field("ammountToIncrement", &IncrementValueTileActionData::ammountToIncrement);
}

void IncrementValueTileAction::Describe(ClassDescription& is) { is.Named("IncrementValueTileAction"); }

void IncrementValueTileAction::OnEnter() {
  AbstractAction::OnEnter();
  Start(SpawnAndSendGraphicsToTargets(GetTilesToIncrementValue()));
}

std::vector<Ref<AbstractTile>> IncrementValueTileAction::GetTilesToIncrementValue() const {
  return PickWantedTiles(data.numAffectedTiles);
}

Routine IncrementValueTileAction::SpawnAndSendGraphicsToTargets(std::vector<Ref<AbstractTile>> targetTiles) {
  std::vector<RoutineRef> flights;
  for (const Ref<AbstractTile>& tile : targetTiles) {
    if (!tile) continue;
    flights.push_back(Start(SpawnAndSendGraphicToTile(tile)));
    AudioEventsBroadcaster::SendAudioEvent("DrennosLayout_ThuddoBrivo_Shoot");
    // Compares the places in the list, not the tiles, because the same tile can occur twice. Three
    // targets start at about 0, 0.25 and 0.5 seconds, with no pause after the last.
    if (isSteppedTrailLaunch && &tile != &targetTiles.back()) co_await Seconds(steppedLaunchDelay);
  }
  // Finishing waits for every flight, so the next action starts after the last impact.
  for (const RoutineRef& flight : flights) co_await flight;
  RaiseOnFinishAction();
}

Routine IncrementValueTileAction::SpawnAndSendGraphicToTile(Ref<AbstractTile> tile) {
  const SceneObject& hand = Model().spawnTransform ? *Model().spawnTransform : Model().Object();
  // The character and the board are seen by different cameras, so the hand's position must be
  // converted before the spark can start there.
  const vec2 start = MapBetweenCameras(hand.Place().Position(), CameraOfCharacter(hand),
                                       *Match3Manager::Instance()->gameCamera);
  const Ref<SceneObject> look = Character::TemplateNamed("ValueIncrementerGraphic");
  const Ref<SceneObject> spark = SpawnAmongEffects(*look, vec3(start, 0));
  // The spark finishes its flight by itself, even if the level is won or lost first.
  const vec3 goal = tile->Place().Position();
  // The goal was read at launch, so the spark flies straight to that point even if the tile moves
  // meanwhile.
  Tween flight = MoveTo(spark, goal, SecondsOfFlight(goal, graphicTravelSpeed));
  flight.Ease(Easing::LINEAR).Then([spark] { LetFadeAway(*spark); });
  co_await flight;
  IncrementValueOfTile(tile);
}

void IncrementValueTileAction::IncrementValueOfTile(const Ref<AbstractTile>& tile) const {
  // The tile may have vanished or begun to burst during the flight. The spark then lands without
  // effect.
  if (tile && !tile->IsDestroying()) TileIncremented::Raise(*tile, data.ammountToIncrement);
}

}  // namespace qv
