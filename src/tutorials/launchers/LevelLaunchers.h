#pragma once

#include <vector>

#include "tutorials/launchers/AbstractTutorialLauncher.h"

// Launchers for events in a level.

namespace qv {

class EnumNames;

enum class InitLauncherType { LEVEL_LOADED, BOARD_SHOW, START_GAME, OBJECTIVE_PANEL, AWAKE };
const EnumNames& NamesOf(InitLauncherType);

enum class TutorialLauncherDestroyEffect { NONE, LINK_AND_DESTROY };
const EnumNames& NamesOf(TutorialLauncherDestroyEffect);

// Fires at a certain point of the level's start, or immediately if that has already passed. Subclasses start
// listening for their own event at that point.
class OnInitLevelTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  bool BeginsBoard(int board) const override {
    return board == 0 && initType == InitLauncherType::START_GAME;
  }

  InitLauncherType initType = InitLauncherType::AWAKE;

 protected:
  virtual void ManageTutorialLaunching() { PlayTutorialItems(); }

 private:
  Routine AwaitMoment();
};

// Fires when a tile of one of the types in tileTypes is created.
class OnCreateTileTutorialLauncher : public OnInitLevelTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool BeginsBoard(int) const override { return false; }

  std::vector<int> tileTypes;
  int levelPosition = -1;  // index of the board; -1 for any
  bool createdByPlayer = true;

 protected:
  void ManageTutorialLaunching() override;
};

// Fires when it is the player's turn, a tile of one of the types in tileTypes is on the board, and no other
// tutorial is playing. Blocks swaps until its own tutorial has finished.
class OnTileOnBoardTutorialLauncher : public OnInitLevelTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool BeginsBoard(int) const override { return false; }

  std::vector<int> tileTypes;
  // The id of another item. If that item has been completed, the player already knows these tiles, and this
  // launcher doesn't fire.
  std::string taughtBy;

 protected:
  void ManageTutorialLaunching() override { Start(AwaitTile()); }

 private:
  Routine AwaitTile();
};

// Fires when tiles that are collected in groups, such as coins, have connected.
class OnConnectionSpawnerConnectedTutorialLauncher : public OnInitLevelTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool BeginsBoard(int) const override { return false; }

  int connectedNumber = -1;  // minimum size of the group
  bool stopConnectionWhenLaunch = false;

 protected:
  void ManageTutorialLaunching() override;
};

// Fires when a group of connected tiles is collected.
class OnConnectionSpawnerCollectedTutorialLauncher : public OnInitLevelTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool BeginsBoard(int) const override { return false; }

 protected:
  void ManageTutorialLaunching() override;
};

// Fires when play starts on any board.
class OnStartGameTutorialTrigger : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Fires when the board is ready for play: it has no matches and at least one possible move.
class OnBoardPreparedToWorkTutorialTrigger : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;
};

// Fires on the first match.
class OnMatchTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Fires when the goals are shown.
class OnShowObjectivePanelTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Fires when the board at levelPosition becomes active.
class OnChangeBoardTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  bool BeginsBoard(int board) const override { return board == levelPosition; }

  int levelPosition = 0;  // index of the board; -1 for any
};

// Fires when a booster's button is pressed.
class OnCommonPowerUpPushedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Fires when an effect of the type destroyEffectType has finished.
class OnDestroyEffectFinishedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  TutorialLauncherDestroyEffect destroyEffectType = TutorialLauncherDestroyEffect::NONE;
};

// Fires when the lasso booster has finished its effect.
class OnBrivoPowerUpUsedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
