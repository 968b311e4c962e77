#pragma once

#include <string>
#include <vector>

#include "board/TileLock.h"
#include "platform/object/Component.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// Base class for scripted tutorials, which run without the TutorialsManager. They play every time their level
// is played, and nothing about them is saved.
class AbstractTutorial : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Whether the start of the board waits for the tutorial.
  bool launchOnStart = true;
  // Whether the player can swap tiles while the start of the board is waiting.
  bool manageInputEnable = true;

  // Localisation keys.
  std::string informativePopUpText;
  std::string secInformativePopUpText;
  bool hasSecondTutorialPopUp = false;
  std::string endTutorialPopUpText;

  // Schedules the tutorial for the start of the active board, if launchOnStart is set.
  void LoadTutorial();
  void LaunchTutorial();
  // Returns whether the TutorialTriggerController can start the next tutorial.
  virtual bool IsFinished() const { return hasPopUpGone || (isOver && popUpsOpened == 0); }

 protected:
  // Runs the tutorial, up to the optional closing message.
  virtual Routine LogicChain() = 0;
  virtual void FinishTutorial();
  // Called when one of the tutorial's popups has disappeared.
  virtual void WhenPopUpGone() {}

  void LaunchInformativePopUp(bool hasContinueButton, bool darkensPowerUps = false);
  void ClosePopUp();
  bool WasInformativePopUpClosed() const { return popUpsClosed > 0; }

  // Blocks touches and swaps of the tile until UnLockBoard is called.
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
  int heldBoard = -1;  // index of the board whose start is waiting, or -1
  int popUpsOpened = 0;
  int popUpsClosed = 0;
  bool hasPopUpGone = false;
  bool isOver = false;
};

// Shows a message. Can also lock the board until the popup has closed.
class TutorialInfo : public AbstractTutorial {
 public:
  static void Describe(ClassDescription& is);

  float autoCloseTime = 10;  // in seconds; 0 or less if only the player can close the popup
  bool lockBoardOnEntry = false;
  bool unlockBoardOnExit = false;  // unlocks the board when the popup has closed

 private:
  Routine LogicChain() override;
  void WhenPopUpGone() override;
};

// Shows a message about the boosters, and waits until one has been used.
class TutorialPowerUp : public AbstractTutorial {
 public:
  static void Describe(ClassDescription& is);
  TutorialPowerUp() { manageInputEnable = false; }

  bool IsFinished() const override { return WasInformativePopUpClosed() || AbstractTutorial::IsFinished(); }

 private:
  Routine LogicChain() override;
};

}  // namespace qv
