#pragma once

#include "data/levels/Reward.h"
#include "platform/object/Component.h"

namespace qv {

// The animation that a map plays when it grants a reward from the inbox. Each item has its own animation, in
// the template "Game/Items/<item>_Reward".
class RewardBehaviour : public Component {
 public:
  // Grants the reward, removes it from the inbox, saves, and starts the animation. Returns false if the next
  // reward must wait for LaunchFinishAsyncExecution.
  virtual bool Execute(const std::string& location, const Reward& reward) = 0;

  // Set this before calling Execute to grant the reward without an animation.
  bool disableAnimation = false;

  inline static Event<> InitAsyncExecution;
  inline static Event<> FinishAsyncExecution;
  void LaunchInitAsyncExecution() { InitAsyncExecution(); }
  void LaunchFinishAsyncExecution() { FinishAsyncExecution(); }
};

}  // namespace qv
