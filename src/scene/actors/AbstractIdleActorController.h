#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class ParticleSystem;

// Somebody in the scene behind the board. It sets to work when the level has loaded, makes its entrance when
// the loading screen has gone, and cheers once at the win. Each kind of actor adds what else it cares about.
class AbstractIdleActorController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // What its loader says of it; comes after WhenCreated, and never with an empty list.
  virtual void Configure(const std::vector<std::string>&) {}

  // ---- For its clips ----
  // The number means something of its own to each kind.
  virtual void LaunchTriggerEvent(int) {}
  void PlayParticle();
  void StopParticle();

  // Sets off its animator's trigger. Harmless without a name or an animator.
  void Trigger(const std::string& trigger);

  std::string onWinTrigger = "Win";
  std::string onEndedLoadingScreenTrigger;
  Ref<Animator> myAnimator;  // that of its own object unless another is named
  Ref<ParticleSystem> myParticle;

 protected:
  // The level has loaded. Whoever replaces it calls Subscribe.
  virtual void InitComponent() { Subscribe(); }
  virtual void Handle_OnWinGame();

  // Begins to listen for the win; stops listening for that and for the loading screen.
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
