#pragma once

#include <string>
#include <vector>

#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// A reaction that happens once, when the player has completed a certain fraction of the board's goals.
struct ProgressReaction {
  // Seconds between two checks of the progress.
  static constexpr float WAIT_SECONDS = 0.5f;

  bool PercentageIsReached() const;
  // Returns true once, at the first call after the fraction has been reached.
  bool Consume();

  float normalizedPercentage = 0;  // the fraction, from 0 to 1
  bool consumed = false;
};

// Scenery that reacts to the player's progress. The layout's script must call InitComponent to start it.
class WinPercentageReactor : public Component {
 public:
  static void Describe(ClassDescription& is);

  struct ReactionToPercentage : ProgressReaction {
    static void Describe(ClassDescription& is);

    std::string parameterKey;
    std::string parameterValue;
  };

  void InitComponent();

  std::vector<ReactionToPercentage> reactions;

 protected:
  virtual void CustomReaction(const ReactionToPercentage&) {}

 private:
  Routine Watch();

  RoutineRef watching;
};

// Sets an integer parameter of an animator at each step of the progress, to move the fortress closer.
class VaskoriumArrivingWinPercentageReactor : public WinPercentageReactor {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> myAnimator;

 protected:
  void CustomReaction(const ReactionToPercentage& reaction) override;
};

// An actor that reacts to the player's progress, with an animator trigger for each step.
class WinPercentageActorController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  struct ReactionToPercentage : ProgressReaction {
    static void Describe(ClassDescription& is);

    std::string animationTrigger;
  };

  std::vector<ReactionToPercentage> reactions;

 protected:
  void InitComponent() override;
  virtual void CustomReaction(const ReactionToPercentage& reaction) { Trigger(reaction.animationTrigger); }

 private:
  Routine Watch();
};

}  // namespace qv
