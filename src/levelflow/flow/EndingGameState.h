#pragma once

#include <optional>

#include "levelflow/ILevelServices.h"
#include "levelflow/flow/FlowState.h"
#include "platform/base/Hold.h"

namespace qv {

// The state after the level has been won. The result and the rewards are saved before the message "You won!"
// appears, so they aren't lost if the game is killed. Then the free fall begins: the remaining moves turn
// into power tiles and go off, which only increases the score. When it is over, the win is stored in the
// BlackBoard for other classes.
class EndingGameState : public FlowState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

  // ---- For levels with a custom ending; call these before the level is won ----
  // Records this number of stars, regardless of how often the level has been won.
  void OverrideStars(int stars) { newStars = stars; }
  // Skips the free fall. The level ends after this delay in seconds.
  void DisableFreeFall(float delayedTime) { delayWithoutFreeFall = delayedTime; }
  bool HasFreeFall() const { return !delayWithoutFreeFall; }

 private:
  Routine End();
  Routine EndWithoutFreeFall();
  void HandleOnFreeFallFinished();
  void SaveWin();
  void SaveProgression();
  // Records the result with the current score.
  void RecordResult();
  void UnlockNextChapter();
  void SaveRewards();

  ILevelServices::LevelResult result;
  bool wasComplete = false;  // whether the level was already complete before this win
  std::optional<int> newStars;
  std::optional<float> delayWithoutFreeFall;
  Hold noHints;
};

}  // namespace qv
