#pragma once

#include "tutorials/board/TutorialBoardConfig.h"
#include "tutorials/items/CompositeItems.h"
#include "tutorials/launchers/LevelLaunchers.h"
#include "tutorials/levelitems/LevelTutorialItem.h"

namespace qv {

// A step that may know the swap which its lesson teaches.
class AbstractBoardTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialBoardConfig tutorialBoardConfig;

 protected:
  // The board is calm, and no booster is selected: one would stand in the swap's way, or take its tiles.
  Routine UntilSwapCanBeTaught();
};

// A sequence in which all steps on the board have one swap in common. If the board begins with it, the swap
// is planted before the board is seen.
class MatchWrapperTutorialItem : public SequentialTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialBoardConfig commonBoardConfig;

  void WhenCreated() override;

 private:
  void PlantAhead() const;
};

// Teaches the swap: plants it, closes all else, shows the hand, and lasts until the player has made it.
class MatchBoardTutorialItem : public AbstractBoardTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool stopFullTutorial = true;  // its end stops whatever plays beside it
  bool applyDarkness = true;
  bool lockPowerAfterMatch = false;
  bool highlightInvolvedTilesBeforeStableBoard = true;

 private:
  Routine Play(TutorialBoardController& board) override;
  void GiveBack(TutorialBoardController& board) override;
};

// Closes the board, after planting the swap if there is one.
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

// Only these cells can be played.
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
  std::vector<int> tileTypes;  // all tiles of these kinds are lit, too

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

// Shades all but the level's first mission tile.
class HighlightMissionTileTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  Routine Play(TutorialBoardController& board) override;
};

// So many tiles count as collected for the board's growth.
class SetBoardExtenderDestroyTilesTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int destroyTilesNum = 0;

 private:
  Routine Play(TutorialBoardController& board) override;
};

// Lets linked coins be collected, or keeps them lying.
class ConnectionSpawnerConnectTilesActivationTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool activation = false;

 private:
  Routine Play(TutorialBoardController& board) override;
};

// Lasts until an effect of this kind is over.
class WaitForDestroyEffectTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  TutorialLauncherDestroyEffect destroyEffectType = TutorialLauncherDestroyEffect::NONE;

 private:
  void Begin() override;
};

}  // namespace qv
