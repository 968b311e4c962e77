#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class HoloFxController;

// Base class for actors that a SceneDirector can control.
class CinematicActorAbstract : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Sets the key of the scene whose end this actor reports with CallToOnActionCompleted. Only needed if the
  // SceneDirector doesn't report the end itself.
  virtual void AssignKey(std::string key) = 0;
  virtual void CallToOnActionCompleted() = 0;

  virtual void ActivateActor() = 0;
  virtual void DeactivateActor() = 0;
  virtual void SetTrigger(std::string trigger) = 0;
  virtual Animator* GetAnimator() = 0;

  // Calls the method with this name on every component of the actor's object.
  virtual void ActorSendMessage(std::string message) = 0;
};

// An actor on the map. If it has an fxController, it appears and disappears as a hologram.
class CinematicActor : public CinematicActorAbstract {
 public:
  static void Describe(ClassDescription& is);

  void AssignKey(std::string key) override { sceneKey = std::move(key); }
  void CallToOnActionCompleted() override;
  void ActivateActor() override;
  void DeactivateActor() override;
  void SetTrigger(std::string trigger) override;
  Animator* GetAnimator() override;
  void ActorSendMessage(std::string message) override { Object().Call(message); }

  Ref<Animator> myAnimator;
  Ref<HoloFxController> fxController;
  std::string sceneKey;
};

// A placeholder for an actor that is loaded later. It forwards all calls to the loaded actor.
class CinematicActorProxy : public CinematicActorAbstract {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void AssignKey(std::string key) override;
  void CallToOnActionCompleted() override;
  void ActivateActor() override;
  void DeactivateActor() override;
  void SetTrigger(std::string trigger) override;
  Animator* GetAnimator() override;
  void ActorSendMessage(std::string message) override;

  Ref<CinematicActor> actorInstance;

 private:
  // Logs an error if the actor has not been loaded.
  bool IsLoaded() const;
};

}  // namespace qv
