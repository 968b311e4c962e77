/*
 * Carries out a scene's commands on an actor, either directly or through a proxy that stands in
 * until the actor has been loaded. The proxy learns of its actor from the static event of
 * CinematicActorsLoader, and from then on passes each command to it. Before that, a command logs
 * an error and is dropped, not kept for later.
 */
#include "map/cinematics/CinematicActor.h"

#include "map/cinematics/CinematicActorsLoader.h"
#include "map/hologram/HoloFxController.h"
#include "map/planet/CustomActionEnterMapListener.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void CinematicActorAbstract::Describe(ClassDescription& is) {
  is.Method("AssignKey", &CinematicActorAbstract::AssignKey);
  is.Method("CallToOnActionCompleted", &CinematicActorAbstract::CallToOnActionCompleted);
  is.Method("ActivateActor", &CinematicActorAbstract::ActivateActor);
  is.Method("DeactivateActor", &CinematicActorAbstract::DeactivateActor);
  is.Method("SetTrigger", &CinematicActorAbstract::SetTrigger);
}

void CinematicActor::Describe(ClassDescription& is) {
  is.Extends<CinematicActorAbstract>();
  is.Named("CinematicActor");
  is.Field("myAnimator", &CinematicActor::myAnimator, is.FROM_TREE);
  is.Field("fxController", &CinematicActor::fxController, is.FROM_TREE);
  is.Field("sceneKey", &CinematicActor::sceneKey);
}

void CinematicActor::CallToOnActionCompleted() {
  CustomActionEnterMapListener::CallOnActionCompleted(sceneKey);
}

// The object is activated first, so that the appear effect plays on an active object.
void CinematicActor::ActivateActor() {
  Object().SetActive(true);
  if (fxController) fxController->PlayAppearEffect();
}

// With an effect, the object stays active until the effect calls back, because deactivating it at
// once would hide the effect. An object without an fxController, or one that is already inactive,
// is deactivated directly.
void CinematicActor::DeactivateActor() {
  if (fxController && Object().IsActive())
    fxController->PlayDisappearEffect([this] { Object().SetActive(false); });
  else
    Object().SetActive(false);
}

// Needs an animator. SceneDirector::TellActor checks GetAnimator before it calls this.
void CinematicActor::SetTrigger(std::string trigger) { myAnimator->Trigger(trigger); }
Animator* CinematicActor::GetAnimator() { return myAnimator.Get(); }

void CinematicActorProxy::Describe(ClassDescription& is) {
  is.Extends<CinematicActorAbstract>();
  is.Named("CinematicActorProxy");
}

void CinematicActorProxy::WhenCreated() {
  CinematicActorsLoader::OnActorLoaded.Subscribe(
      this, [this](CinematicActorProxy* proxy, SceneObject* actor) {
        // The event is raised for the actors of all loaders, so the proxy picks out its own. If
        // loading failed, actor is null and actorInstance stays unset.
        if (proxy == this && actor) actorInstance = actor->FindInTree<CinematicActor>(Search::ALL);
      });
}

// All forwarding methods ask this first, so each command sent too early leaves its own error with
// the name of the proxy's object.
bool CinematicActorProxy::IsLoaded() const {
  if (!actorInstance) LogError("[CinematicActorProxy] Actor not yet loaded. " + Object().name);
  return static_cast<bool>(actorInstance);
}

void CinematicActorProxy::AssignKey(std::string key) {
  if (IsLoaded()) actorInstance->AssignKey(std::move(key));
}

void CinematicActorProxy::CallToOnActionCompleted() {
  if (IsLoaded()) actorInstance->CallToOnActionCompleted();
}

void CinematicActorProxy::ActivateActor() {
  if (IsLoaded()) actorInstance->ActivateActor();
}

void CinematicActorProxy::DeactivateActor() {
  if (IsLoaded()) actorInstance->DeactivateActor();
}

void CinematicActorProxy::SetTrigger(std::string trigger) {
  if (IsLoaded()) actorInstance->SetTrigger(std::move(trigger));
}

// Null means either that the actor isn't loaded or that it has no animator. Only the first case
// logs an error here.
Animator* CinematicActorProxy::GetAnimator() { return IsLoaded() ? actorInstance->GetAnimator() : nullptr; }

void CinematicActorProxy::ActorSendMessage(std::string message) {
  if (IsLoaded()) actorInstance->ActorSendMessage(std::move(message));
}

}  // namespace qv
