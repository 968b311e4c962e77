#pragma once

#include <string>

#include "tutorials/board/TutorialBoardConfig.h"
#include "tutorials/levelitems/LevelTutorialItem.h"

namespace qv {

// ---- Number of boosters ----

// Gives the player more uses of a booster, or sets their number. Also works outside levels.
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

// ---- Booster buttons ----

// Base class for steps that affect the button of one booster.
class PowerUpButtonTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int powerUp = 0;  // position of the button, from 1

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

// Ends the unlimited use of a booster, and the glow of its button.
class PowerUpDeactivateInfiniteModeTutorialItem : public PowerUpButtonTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController&) override;
};

// Disables the input of all boosters until the same number of PowerUpsInputUnlockItems has been played.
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

// The last step of a tutorial. Enables all booster buttons that the tutorial has disabled.
class FinishTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController&) override;
};

// ---- Waiting for a booster button; ends immediately if none can be pressed ----

// Waits until a booster has been selected.
class PowerUpPushedTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool stopParent = true;
  bool hideCancelButton = true;

 private:
  Routine Play(TutorialBoardController&) override;
};

// Waits until a booster has been selected or deselected.
class CommonPowerUpPushedTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool stopFullTutorial = true;
  bool hideCancelButton = true;
  bool deactivateAllPowerUpAfterUse = true;

 private:
  Routine Play(TutorialBoardController&) override;
  void Release(TutorialBoardController&) override;
};

// ---- Using a booster ----

// Lets the player use the selected booster only on the cells in `tiles`, and points the hand at them. Cells
// without a tile are skipped. Ends when the booster has been used or cancelled.
class PowerUpUseTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialCells tiles;
  bool showCancelButtonAfterUse = true;
  float handAnimationSpeed = 0.4f;  // seconds from one cell to the next
  bool deactivateAllPowerUpAfterUse = true;

 protected:
  // Unlocks the cells and shows the hand. Logs a warning and returns false if none of the cells has a tile or
  // no booster is selected.
  bool OpenCells(TutorialBoardController& board);
  void Release(TutorialBoardController& board) override;

 private:
  Routine Play(TutorialBoardController& board) override;
};

// Like PowerUpUseTutorialItem, but for the lasso booster: the player has to link all of the cells.
class BrivoPowerUpUseTutorialItem : public PowerUpUseTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController& board) override;
  void Release(TutorialBoardController& board) override;
};

// Limits the lasso booster to a single tile.
class LockBrivoPowerUpTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController& board) override;
};

}  // namespace qv
