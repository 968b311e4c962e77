#pragma once

#include <optional>

#include "levelflow/ILevelServices.h"
#include "levelflow/flow/FlowState.h"
#include "platform/base/Hold.h"

namespace qv {

// The level is won. All that this brings is kept before the screen says "You won!", however the game ends
// after that. The free fall only adds to the score, and when it is over the others hear of the win.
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
  void KeepWin();
  void SaveProgression();
  // With the score of the moment.
  void RecordResult();
  void UnlockNextChapter();
  void SaveRewards();

  ILevelServices::LevelResult result;
  bool wasComplete = false;  // before this win
  std::optional<int> newStars;
  std::optional<float> delayWithoutFreeFall;
  Hold noHints;
};

}  // namespace qv
