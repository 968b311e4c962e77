#pragma once

#include "tutorials/items/AbstractTutorialItem.h"

namespace qv {

class TutorialBoardController;

// A step of a lesson inside a level. It plays for as long as its routine runs.
class LevelTutorialItem : public AbstractTutorialItem {
 protected:
  virtual Routine Play(TutorialBoardController& board) = 0;
  // However it ends.
  virtual void GiveBack(TutorialBoardController&) {}

  // A board is played, and nothing on it moves.
  bool IsBoardCalm() const;
  // The player gets no swap in meanwhile.
  Routine UntilBoardIsCalm();
  // Stops all steps of its lesson that play now.
  void StopAllGroup();

 private:
  void Begin() override;
  void CleanUp() override;
};

}  // namespace qv
