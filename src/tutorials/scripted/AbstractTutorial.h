#pragma once

#include <string>
#include <vector>

#include "board/TileLock.h"
#include "platform/object/Component.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// A lesson that runs by itself, from its first popup to giving the board back, whenever its level is played.
// Nothing of it is saved, and the tutorials manager does not know of it.
class AbstractTutorial : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The board's start waits for it.
  bool launchOnStart = true;
  // The player may swap meanwhile, even so.
  bool manageInputEnable = true;

  // Keys of texts.
  std::string informativePopUpText;
  std::string secInformativePopUpText;
  bool hasSecondTutorialPopUp = false;
  std::string endTutorialPopUpText;

  // Lets the start of the board that is played launch it.
  void LoadTutorial();
  void LaunchTutorial();
  // For its trigger: the next lesson may come.
  virtual bool IsFinished() const { return hasPopUpGone || (isOver && popUpsOpened == 0); }

 protected:
  // The lesson itself, up to the closing popup.
  virtual Routine LogicChain() = 0;
  virtual void FinishTutorial();
  // One of its popups has left the screen.
  virtual void WhenPopUpGone() {}

  void LaunchInformativePopUp(bool hasContinueButton, bool darkensPowerUps = false);
  void ClosePopUp();
  bool WasInformativePopUpClosed() const { return popUpsClosed > 0; }

  // The tile takes no finger and cannot be swapped, until UnLockBoard.
  void LockTile(AbstractTile& tile, bool mayBeMatched);
  void UnLockBoard();

 private:
  struct OriginalLockedTileValues {
    Ref<AbstractTile> tile;
    TileLock lock;
  };

  Routine Run();
  void FollowPopUps(WindowManager& windows);
  void OpenPopUp(WindowViewConfiguration configuration);

  std::vector<OriginalLockedTileValues> originalLockedTiles;
  Hold noReshuffle;
  int heldBoard = -1;  // the board whose start waits
  int popUpsOpened = 0;
  int popUpsClosed = 0;
  bool hasPopUpGone = false;
  bool isOver = false;
};

// Says something, and may keep the board still meanwhile.
class TutorialInfo : public AbstractTutorial {
 public:
  static void Describe(ClassDescription& is);

  float autoCloseTime = 10;  // seconds; not above 0, the popup is left to the player
  bool lockBoardOnEntry = false;
  bool unlockBoardOnExit = false;  // of the popup

 private:
  Routine LogicChain() override;
  void WhenPopUpGone() override;
};

// Points at the boosters, and waits until one has been used.
class TutorialPowerUp : public AbstractTutorial {
 public:
  static void Describe(ClassDescription& is);
  TutorialPowerUp() { manageInputEnable = false; }

  bool IsFinished() const override { return WasInformativePopUpClosed() || AbstractTutorial::IsFinished(); }

 private:
  Routine LogicChain() override;
};

}  // namespace qv
