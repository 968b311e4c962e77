#pragma once

#include "tutorials/items/AbstractTutorialItem.h"

namespace qv {

class TutorialBoardController;

// Base class for the steps of a tutorial inside a level. A step lasts until its Play coroutine has ended.
class LevelTutorialItem : public AbstractTutorialItem {
 protected:
  virtual Routine Play(TutorialBoardController& board) = 0;
  // Undoes what Play has changed or locked. Called when the step ends, for whatever reason.
  virtual void Release(TutorialBoardController&) {}

  // Returns whether a board is being played and nothing on it is moving.
  bool IsBoardCalm() const;
  // Waits until IsBoardCalm returns true. Blocks swaps until then.
  Routine UntilBoardIsCalm();
  // Stops all steps of the same tutorial that are playing.
  void StopAllGroup();

 private:
  void Begin() override;
  void CleanUp() override;
};

}  // namespace qv
