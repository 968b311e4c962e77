#pragma once

#include "tutorials/board/TutorialBoardConfig.h"
#include "tutorials/items/CompositeItems.h"
#include "tutorials/launchers/LevelLaunchers.h"
#include "tutorials/levelitems/LevelTutorialItem.h"

namespace qv {

// Base class for steps that can use the swap that the tutorial teaches.
class AbstractBoardTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialBoardConfig tutorialBoardConfig;

 protected:
  // Waits until the board is stable and no booster is selected. A selected booster is cancelled, because it
  // could block the swap or destroy its tiles.
  Routine UntilSwapCanBeTaught();
};

// A sequence whose steps on the board all use the same swap. If the tutorial starts together with the board,
// the swap is placed before the board becomes visible.
class MatchWrapperTutorialItem : public SequentialTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialBoardConfig commonBoardConfig;

  void WhenCreated() override;

 private:
  void PlaceAhead() const;
};

// Teaches a swap: places its tiles, locks everything else, shows the hand, and waits until the player has
// made the swap.
class MatchBoardTutorialItem : public AbstractBoardTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool stopFullTutorial = true;  // when finished, also stop all other steps of the tutorial that are playing
  bool applyDarkness = true;
  bool lockPowerAfterMatch = false;
  bool highlightInvolvedTilesBeforeStableBoard = true;

 private:
  Routine Play(TutorialBoardController& board) override;
  void Release(TutorialBoardController& board) override;
};

// Locks the board. If there is a swap to teach, places its tiles first.
class LockBoardTutorialItem : public AbstractBoardTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool applyDarkness = false;
  bool waitForStableBoard = false;
  bool forceLockAll = false;

 private:
  Routine Play(TutorialBoardController& board) override;
};

class UnlockBoardTutorialItem : public AbstractBoardTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController& board) override;
};

// Locks the board except for the cells in `tiles`.
class LockAllAndUnlockTilesTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialCells tiles;

 private:
  Routine Play(TutorialBoardController& board) override;
};

class HighlightTilesTutorialItem : public AbstractBoardTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialCells tiles;
  std::vector<int> tileTypes;  // also highlights all tiles of these types

 private:
  Routine Play(TutorialBoardController& board) override;
};

class DarkenTilesTutorialItem : public AbstractBoardTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool darkenAllCurrentHiglightedTiles = false;
  TutorialCells tiles;

 private:
  Routine Play(TutorialBoardController& board) override;
};

// Darkens everything except the level's first mission tile.
class HighlightMissionTileTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController& board) override;
};

// Sets how many tiles count as collected towards extending the board.
class SetBoardExtenderDestroyTilesTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int destroyTilesNum = 0;

 private:
  Routine Play(TutorialBoardController& board) override;
};

// Enables or disables the linking of coins.
class ConnectionSpawnerConnectTilesActivationTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool activation = false;

 private:
  Routine Play(TutorialBoardController& board) override;
};

// Waits until an effect of the type destroyEffectType has finished.
class WaitForDestroyEffectTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialLauncherDestroyEffect destroyEffectType = TutorialLauncherDestroyEffect::NONE;

 private:
  void Begin() override;
};

}  // namespace qv
