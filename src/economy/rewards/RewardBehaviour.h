#pragma once

#include "data/levels/Reward.h"
#include "platform/object/Component.h"

namespace qv {

// The show with which a map hands out a reward of the inbox. Each item's stands in the template
// "Game/Items/<item>_Reward".
class RewardBehaviour : public Component {
 public:
  // Grants the reward, takes it out of the inbox, saves, and begins the show. False if the next reward has to
  // wait for LaunchFinishAsyncExecution.
  virtual bool Execute(const std::string& location, const Reward& reward) = 0;

  // Set before Execute, it grants without any show.
  bool disableAnimation = false;

  inline static Event<> InitAsyncExecution;
  inline static Event<> FinishAsyncExecution;
  void LaunchInitAsyncExecution() { InitAsyncExecution(); }
  void LaunchFinishAsyncExecution() { FinishAsyncExecution(); }
};

}  // namespace qv
