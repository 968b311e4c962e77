#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class HoloFxController;

// Somebody whom a director can tell what to do.
class CinematicActorAbstract : public Component {
 public:
  static void Describe(ClassDescription& is);

  // An actor may report the end of a scene in the director's place, under this key.
  virtual void AssignKey(std::string key) = 0;
  virtual void CallToOnActionCompleted() = 0;

  virtual void ActivateActor() = 0;
  virtual void DeactivateActor() = 0;
  virtual void SetTrigger(std::string trigger) = 0;
  virtual Animator* GetAnimator() = 0;

  // Calls the method of this name on every component of its object.
  virtual void ActorSendMessage(std::string message) = 0;
};

// An actor in the flesh, or as a hologram that fades in and out.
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

// Stands in a scene for an actor who is loaded later, and hands everything on to them.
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
  // Complains if it is not.
  bool IsLoaded() const;
};

}  // namespace qv
