#pragma once

#include <string>
#include <vector>

#include "scene/actors/AbstractIdleActorController.h"

namespace qv {

// Something that happens once, when the goals of the board have come so far.
struct ProgressReaction {
  // Seconds between two looks at the goals.
  static constexpr float WAIT_SECONDS = 0.5f;

  bool PercentageIsReached() const;
  // True the first time that it is reached.
  bool Consume();

  float normalizedPercentage = 0;  // from 0 to 1
  bool consumed = false;
};

// A piece of scenery that follows the player's progress. The script of its scene starts it.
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

// Sets a whole number of an animator at each step, as the fortress comes nearer.
class VaskoriumArrivingWinPercentageReactor : public WinPercentageReactor {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> myAnimator;

 protected:
  void CustomReaction(const ReactionToPercentage& reaction) override;
};

// An actor who follows the player's progress, with a trigger for each step.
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
