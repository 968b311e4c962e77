#include "characters/actors/ThrowGraphicAtCharacterBaseBehaviourActor.h"

#include "characters/flights/Transient.h"
#include "characters/helpers/BoardHelpers.h"
#include "characters/shooters/SceneShooters.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

using Gunner = ThrowGraphicAtCharacterBaseBehaviourActor;

void Gunner::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Named("ThrowGraphicAtCharacterBaseBehaviourActor");
  is.Field("maxThrows", &Gunner::maxThrows);
  is.Field("graphicPrefab", &Gunner::graphicPrefab);
  is.Field("offsetToTarget", &Gunner::offsetToTarget);
  is.Field("placingSpeed", &Gunner::placingSpeed);
  is.Field("animCurve", &Gunner::animCurve);
  is.Field("spawnGraphicsInSteps", &Gunner::spawnGraphicsInSteps);
  is.Field("timeBetweenSteps", &Gunner::timeBetweenSteps);
  is.Field("onGraphicReachesLogic", &Gunner::onGraphicReachesLogic);
  is.Field("originAnimTransform", &Gunner::originAnimTransform);
  is.Field("shotAudioEvent", &Gunner::shotAudioEvent);
}

void Gunner::InitComponent(const AbstractCharacterSerializer& jsonData, int) {
  if (jsonData.throwGraphicAtCharacterIsActive) offsetTable = jsonData.throwGraphicAtCharacterSerializer;
}

void Gunner::UpdateOffset() {
  const auto& table = offsetTable;
  const std::size_t entries = std::min({table.turns.size(), table.actions.size(), table.parameters.size()});
  for (std::size_t i = 0; i < entries; ++i)
    if (table.turns[i] == baseBehaviour->TurnCount())
      offsetToTarget = {table.parameters[i].vector_x, table.parameters[i].vector_y,
                        table.parameters[i].vector_z};
}

Routine Gunner::LogicChain() {
  UpdateOffset();
  const std::vector<Ref<SceneObject>> targets = baseBehaviour->targetCharacters;
  std::vector<RoutineRef> flights;
  for (int thrown = 0; thrown < std::ssize(targets) && thrown != maxThrows; ++thrown) {
    // There may be fewer of them than last time.
    const Ref<SceneObject> target = targets[currentTargetIndex % targets.size()];
    currentTargetIndex = (currentTargetIndex + 1) % targets.size();
    if (target) flights.push_back(Start(ThrowGraphic(target)));
    if (spawnGraphicsInSteps) co_await Seconds(timeBetweenSteps);
  }
  for (const RoutineRef& flight : flights) co_await flight;
  co_await NextFrame();
}

SceneObject& Gunner::SpawnGraphic() const {
  const SceneObject& origin = originAnimTransform ? *originAnimTransform : Object();
  return SpawnAmongEffects(*graphicPrefab, origin.Place().Position());
}

vec3 Gunner::GetTargetPosition(const SceneObject& target, bool misses) const {
  Debug::Log(misses ? "TIRO FALLADO" : "TIRO DIRECTO");
  return misses ? GetOffsetedPosition(target) : GetDirectPosition(target);
}

Routine Gunner::ThrowGraphic(Ref<SceneObject> target) {
  Transient graphic(SpawnGraphic());
  const bool misses = offsetToTarget != vec3(0);
  const vec3 aim = GetTargetPosition(*target, misses);
  AudioEventsBroadcaster::SendAudioEvent(shotAudioEvent);
  OnThrowGraphic(*this, *target);
  co_await MoveTo(graphic.object, aim, SecondsInScenery(placingSpeed)).Ease(animCurve);
  if (!target || !graphic.object) co_return;

  if (auto* reset = Object().Find<ResetTagetUICountBaseBehaviourHelper>())
    reset->targetBehaviour = target->FindInTree<BaseBehaviour>();
  baseBehaviour->FinalLogicChooser(onGraphicReachesLogic);
  OnGraphicEndedMoving(*graphic.object, *target, !misses);
  if (auto* shot = graphic.object->FindInTree<ShotController>()) {
    shot->Destroy();
    graphic.Linger(ShotController::SECONDS_TO_FADE);
  }
}

}  // namespace qv
