#pragma once

#include <string>

#include "tutorials/board/TutorialBoardConfig.h"
#include "tutorials/levelitems/LevelTutorialItem.h"

namespace qv {

// ---- The stock ----

// Gives the player so many of a booster, or makes that the stock. It needs no level.
class SetPowerUpAmountTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::string powerUpName;
  int amount = 1;
  bool incremental = true;

 protected:
  void Begin() override { FinishAfter(Give()); }

 private:
  Routine Give();
};

// ---- The buttons ----

// A step about one booster's button.
class PowerUpButtonTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int powerUp = 0;  // its place in the row, from 1

 protected:
  int PowerUpIndex() const { return powerUp - 1; }
};

class ActivatePowerUpTutorialItem : public PowerUpButtonTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool force = false;
  bool animate = true;

 private:
  Routine Play(TutorialBoardController&) override;
};

class LockPowerUpTutorialItem : public PowerUpButtonTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool deactivateAllPowerUps = true;

 private:
  Routine Play(TutorialBoardController&) override;
};

// The booster costs a use again, and its glow ends.
class PowerUpDeactivateInfiniteModeTutorialItem : public PowerUpButtonTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController&) override;
};

// No booster hears a press, until as many of the second have played as of the first.
class PowerUpsInputLockItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController&) override;
};

class PowerUpsInputUnlockItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController&) override;
};

// The last step of a lesson: all buttons that it has switched off work again.
class FinishTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController&) override;
};

// ---- Waiting for a press; over at once if no booster can take one ----

// Until a booster has been selected.
class PowerUpPushedTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool stopParent = true;
  bool hideCancelButton = true;

 private:
  Routine Play(TutorialBoardController&) override;
};

// Until one has been selected or put back.
class CommonPowerUpPushedTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool stopFullTutorial = true;
  bool hideCancelButton = true;
  bool deactivateAllPowerUpAfterUse = true;

 private:
  Routine Play(TutorialBoardController&) override;
  void GiveBack(TutorialBoardController&) override;
};

// ---- Guiding a use ----

// Opens only these cells to the selected booster, or those of them that hold a tile, and shows the hand over
// them, until the booster has worked or was put back.
class PowerUpUseTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialCells tiles;
  bool showCancelButtonAfterUse = true;
  float handAnimationSpeed = 0.4f;  // seconds from cell to cell
  bool deactivateAllPowerUpAfterUse = true;

 protected:
  // False, with a line in the log, if no cell holds a tile or no booster is selected.
  bool OpenCells(TutorialBoardController& board);
  void GiveBack(TutorialBoardController& board) override;

 private:
  Routine Play(TutorialBoardController& board) override;
};

// The same for the linking booster: only the whole chain counts.
class BrivoPowerUpUseTutorialItem : public PowerUpUseTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController& board) override;
  void GiveBack(TutorialBoardController& board) override;
};

// The next chain must be a single tile.
class LockBrivoPowerUpTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController& board) override;
};

}  // namespace qv
