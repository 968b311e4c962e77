#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class QVAutoMatcherTester;

// Has the next level played with nobody at the controls, says in one line how that went, and ends the
// program. A level in which nothing happens for a minute is an error.
class AutomaticRun : public Component {
 public:
  // Plays for the goals, with the taste of the recorded player, until the level is won or out of moves.
  static void PlayToEnd();
  // Fires this many swaps at the first board; "templates/debug/soak" says how.
  static void Soak(int swaps);

  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  static AutomaticRun& Make();
  Routine PlayForGoals();
  Routine WatchForStandstill();
  void Report(const std::string& outcome);

  std::string report;
  int moves = 0;
  double lastSwapAt = 0;
};

}  // namespace qv
