/*
 * Throws copies of a graphic at the behaviour's target characters, either straight at them or
 * beside them. LogicChain first looks up the offset for the current turn, then starts one
 * ThrowGraphic routine per target and waits until all have ended. An offset other than zero makes
 * the throws of that turn misses. currentTargetIndex is kept between turns, so that a limited
 * number of throws still reaches all targets in rotation.
 */
#include "characters/actors/ThrowGraphicAtCharacterBaseBehaviourActor.h"

#include "characters/flights/Transient.h"
#include "characters/helpers/BoardHelpers.h"
#include "characters/shooters/SceneShooters.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "engine/flow/BoardSpace.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

void ThrowGraphicAtCharacterBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Named("ThrowGraphicAtCharacterBaseBehaviourActor");
  is.Field("maxThrows", &ThrowGraphicAtCharacterBaseBehaviourActor::maxThrows);
  is.Field("graphicPrefab", &ThrowGraphicAtCharacterBaseBehaviourActor::graphicPrefab);
  is.Field("offsetToTarget", &ThrowGraphicAtCharacterBaseBehaviourActor::offsetToTarget);
  is.Field("placingSpeed", &ThrowGraphicAtCharacterBaseBehaviourActor::placingSpeed);
  is.Field("animCurve", &ThrowGraphicAtCharacterBaseBehaviourActor::animCurve);
  is.Field("spawnGraphicsInSteps", &ThrowGraphicAtCharacterBaseBehaviourActor::spawnGraphicsInSteps);
  is.Field("timeBetweenSteps", &ThrowGraphicAtCharacterBaseBehaviourActor::timeBetweenSteps);
  is.Field("onGraphicReachesLogic", &ThrowGraphicAtCharacterBaseBehaviourActor::onGraphicReachesLogic);
  is.Field("originAnimTransform", &ThrowGraphicAtCharacterBaseBehaviourActor::originAnimTransform);
  is.Field("shotAudioEvent", &ThrowGraphicAtCharacterBaseBehaviourActor::shotAudioEvent);
}

void ThrowGraphicAtCharacterBaseBehaviourActor::InitComponent(const AbstractCharacterSerializer& jsonData,
                                                              int) {
  if (jsonData.throwGraphicAtCharacterIsActive) offsetTable = jsonData.throwGraphicAtCharacterSerializer;
}

void ThrowGraphicAtCharacterBaseBehaviourActor::UpdateOffset() {
  const auto& table = offsetTable;
  // The three lists are read in parallel, so the shortest sets the limit: with sizes 3, 3 and 2,
  // the third turn is ignored.
  const std::size_t entries = std::min({table.turns.size(), table.actions.size(), table.parameters.size()});
  for (std::size_t i = 0; i < entries; ++i)
    if (table.turns[i] == baseBehaviour->TurnCount())
      offsetToTarget = {table.parameters[i].vector_x, table.parameters[i].vector_y,
                        table.parameters[i].vector_z};
}

Routine ThrowGraphicAtCharacterBaseBehaviourActor::LogicChain() {
  UpdateOffset();
  const std::vector<Ref<SceneObject>> targets = baseBehaviour->targetCharacters;
  std::vector<RoutineRef> flights;
  // Each target gets at most one throw per turn. A negative maxThrows never equals `thrown` and so
  // means no limit. With 3 targets and a limit of 2, the first turn takes targets 0 and 1, the
  // next 2 and 0.
  for (int thrown = 0; thrown < std::ssize(targets) && thrown != maxThrows; ++thrown) {
    // The index carries over from the last turn, which may have had more targets, so wrap it.
    const Ref<SceneObject> target = targets[currentTargetIndex % targets.size()];
    currentTargetIndex = (currentTargetIndex + 1) % targets.size();
    if (target) flights.push_back(Start(ThrowGraphic(target)));
    if (spawnGraphicsInSteps) co_await Seconds(timeBetweenSteps);
  }
  for (const RoutineRef& flight : flights) co_await flight;
  co_await NextFrame();
}

SceneObject& ThrowGraphicAtCharacterBaseBehaviourActor::SpawnGraphic() const {
  const SceneObject& origin = originAnimTransform ? *originAnimTransform : Object();
  return SpawnAmongEffects(*graphicPrefab, origin.Place().Position());
}

vec3 ThrowGraphicAtCharacterBaseBehaviourActor::GetTargetPosition(const SceneObject& target,
                                                                  bool misses) const {
  Debug::Log(misses ? "TIRO FALLADO" : "TIRO DIRECTO");
  return misses ? GetOffsetedPosition(target) : GetDirectPosition(target);
}

Routine ThrowGraphicAtCharacterBaseBehaviourActor::ThrowGraphic(Ref<SceneObject> target) {
  Transient graphic(SpawnGraphic());
  const bool misses = offsetToTarget != vec3(0);
  // The aim is fixed before the flight, so the graphic doesn't follow a target that moves.
  const vec3 aim = GetTargetPosition(*target, misses);
  AudioEventsBroadcaster::SendAudioEvent(shotAudioEvent);
  OnThrowGraphic(*this, *target);
  co_await MoveTo(graphic.object, aim, SecondsInScenery(placingSpeed)).Ease(animCurve);
  // The target or the graphic may have disappeared during the flight. In that case neither the
  // final logic nor OnGraphicEndedMoving runs.
  if (!target || !graphic.object) co_return;

  // Hand over the target before FinalLogicChooser, so that the helper already refers to this
  // character when the final logic runs.
  if (auto* reset = Object().Find<ResetTagetUICountBaseBehaviourHelper>())
    reset->targetBehaviour = target->FindInTree<BaseBehaviour>();
  // This runs for each graphic that arrives, not once per turn, and for misses too.
  baseBehaviour->FinalLogicChooser(onGraphicReachesLogic);
  OnGraphicEndedMoving(*graphic.object, *target, !misses);
  if (auto* shot = graphic.object->FindInTree<ShotController>()) {
    shot->Destroy();
    // The graphic has to outlast this routine, or the shot would have no time to fade.
    graphic.Linger(ShotController::SECONDS_TO_FADE);
  }
}

}  // namespace qv
