/*
 * Loads an actor's template and puts an instance of it beneath the loader's own object. Load is a
 * coroutine: it fetches the template, creates and places the instance, stores the reference,
 * configures the controller and then raises the two events. Until the reference is stored, Loaded
 * returns false and triggers have no effect.
 */
#include "scene/actors/ActorLoader.h"

#include "core/objects/Hierarchy.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

void ActorLoader::Describe(ClassDescription& is) {
  is.Named("ActorLoader");
  is.Field("actor", &ActorLoader::actor);
  is.Field("bundle", &ActorLoader::bundle);
  is.Field("overwriteScale", &ActorLoader::overwriteScale);
  is.Field("overwriteLayer", &ActorLoader::overwriteLayer);
  is.Field("actorConfiguration", &ActorLoader::actorConfiguration);
  is.Method("Trigger", &ActorLoader::Trigger);
}

Routine ActorLoader::Load() {
  co_await source.Fetch(SceneTemplate::Kind::ACTOR, bundle, actor);
  // If the template could not be fetched, the loader stays unloaded and neither event is raised.
  if (!source.Root()) co_return;
  SceneObject& instance = GetWorld().Instantiate(*source.Root(), &Object());
  instance.name = actor;
  PutInPlace(instance);
  // Stored before Configure and the events, so that code called from there can already use
  // ActorInstance and ActorAnimator.
  actorInstance = instance;
  auto* controller = instance.FindInTree<AbstractIdleActorController>();
  // Runs before the events, so listeners receive an actor that is already configured.
  if (controller && !actorConfiguration.empty()) controller->Configure(actorConfiguration);
  OnLoadedActor(instance);
  OnLoadedActorStatic(instance, *this);
}

void ActorLoader::PutInPlace(SceneObject& instance) const {
  Transform& place = instance.Place();
  place.SetLocalPosition({0, 0, 0});
  place.SetLocalAngles({0, 0, 0});
  // A local scale of 1 adopts the loader's scale. Otherwise the loader's scale is divided out: an
  // actor of scale 3 under a loader of scale 2 gets 1.5, and 2 times 1.5 is 3 again.
  place.SetLocalScale(overwriteScale ? vec3(1) : place.LocalScale() / Place().Scale());
  if (overwriteLayer) SetLayerRecursively(instance, Object().layer);
}

Animator* ActorLoader::ActorAnimator() const {
  if (!actorInstance) return nullptr;
  const auto* controller = actorInstance->FindInTree<AbstractIdleActorController>();
  return controller && controller->myAnimator ? controller->myAnimator.Get()
                                              : actorInstance->FindInTree<Animator>();
}

void ActorLoader::Trigger(const std::string& trigger) {
  // A trigger that arrives before the actor has loaded is dropped, not kept for later.
  if (Animator* animator = ActorAnimator()) animator->Trigger(trigger);
}

}  // namespace qv
