#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class ParticleSystem;

// Base class for the actors in the scenery behind the board. An actor is initialised once the level has
// loaded, plays its entrance after the loading screen has closed, and celebrates when the level is won.
// Subclasses add more reactions.
class AbstractIdleActorController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Receives the ActorLoader's actorConfiguration. Called after WhenCreated, and only if the configuration
  // isn't empty.
  virtual void Configure(const std::vector<std::string>&) {}

  // ---- Called by the actor's animations ----

  // The meaning of the number depends on the subclass.
  virtual void LaunchTriggerEvent(int) {}
  void PlayParticle();
  void StopParticle();

  // Fires a trigger of the actor's animator. Does nothing if the name is empty or there is no animator.
  void Trigger(const std::string& trigger);

  std::string onWinTrigger = "Win";
  std::string onEndedLoadingScreenTrigger;
  Ref<Animator> myAnimator;  // by default the one on the same object
  Ref<ParticleSystem> myParticle;

 protected:
  // Called once the level has loaded. Overrides must call Subscribe.
  virtual void InitComponent() { Subscribe(); }
  virtual void Handle_OnWinGame();

  // Subscribe adds the handler for the win. Unsubscribe removes it, together with the loading screen's
  // handler.
  void Subscribe();
  void Unsubscribe();

  static bool CheckConfigurationValid(const std::vector<std::string>& configuration) {
    return !configuration.empty();
  }

 private:
  void SubscribeToLoadingScreenAction();

  Subscription levelLoaded;
  Subscription loadingScreenEnded;
  Subscription won;
};

}  // namespace qv
