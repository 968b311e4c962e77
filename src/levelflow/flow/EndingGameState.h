#pragma once

#include <optional>

#include "levelflow/flow/FlowState.h"
#include "platform/base/Hold.h"

namespace qv {

// The level is won: the free fall, then the result, the rewards and a life.
class EndingGameState : public FlowState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

  // ---- For levels with an end of their own; before the level is won ----
  // Records this many stars, whatever was played.
  void OverrideStars(int stars) { newStars = stars; }
  // No free fall; the level ends after these seconds.
  void DisableFreeFall(float delayedTime) { delayWithoutFreeFall = delayedTime; }
  bool HasFreeFall() const { return !delayWithoutFreeFall; }

 private:
  Routine End();
  Routine EndWithoutFreeFall();
  void HandleOnFreeFallFinished();
  // False if the player had brought the level to its end before.
  bool SaveProgression();
  void UnlockNextChapter();
  void SaveRewards();

  std::optional<int> newStars;
  std::optional<float> delayWithoutFreeFall;
  Hold noHints;
};

}  // namespace qv
