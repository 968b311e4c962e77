#pragma once

#include <vector>

#include "tutorials/launchers/AbstractTutorialLauncher.h"

// Launchers that wait for something to happen in a level.

namespace qv {

class EnumNames;

enum class InitLauncherType { LEVEL_LOADED, BOARD_SHOW, START_GAME, OBJECTIVE_PANEL, AWAKE };
const EnumNames& NamesOf(InitLauncherType);

enum class TutorialLauncherDestroyEffect { NONE, LINK_AND_DESTROY };
const EnumNames& NamesOf(TutorialLauncherDestroyEffect);

// Fires at a moment of the level's beginning, or at once if that has passed. Its subclasses begin to listen
// then.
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

// A tile of one of these types is made.
class OnCreateTileTutorialLauncher : public OnInitLevelTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool BeginsBoard(int) const override { return false; }

  std::vector<int> tileTypes;
  int levelPosition = -1;  // the board's number; -1 for any
  bool createdByPlayer = true;

 protected:
  void ManageTutorialLaunching() override;
};

// A tile of one of these types lies on the board when the player is to move, and no other lesson plays. There
// are no swaps until its own is over.
class OnTileOnBoardTutorialLauncher : public OnInitLevelTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool BeginsBoard(int) const override { return false; }

  std::vector<int> tileTypes;
  std::string taughtBy;  // who has had the item of this id knows such tiles

 protected:
  void ManageTutorialLaunching() override { Start(AwaitTile()); }

 private:
  Routine AwaitTile();
};

// Tiles that are collected in groups have joined.
class OnConnectionSpawnerConnectedTutorialLauncher : public OnInitLevelTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool BeginsBoard(int) const override { return false; }

  int connectedNumber = -1;  // at least so many
  bool stopConnectionWhenLaunch = false;

 protected:
  void ManageTutorialLaunching() override;
};

// Such a group is collected.
class OnConnectionSpawnerCollectedTutorialLauncher : public OnInitLevelTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool BeginsBoard(int) const override { return false; }

 protected:
  void ManageTutorialLaunching() override;
};

// Play begins on any board.
class OnStartGameTutorialTrigger : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The board has no match and has a move.
class OnBoardPreparedToWorkTutorialTrigger : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;
};

// The first match.
class OnMatchTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The goals are shown.
class OnShowObjectivePanelTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Another board becomes the one to play.
class OnChangeBoardTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  bool BeginsBoard(int board) const override { return board == levelPosition; }

  int levelPosition = 0;  // its number; -1 for any
};

// A booster's button is pressed.
class OnCommonPowerUpPushedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// An effect of this kind is over.
class OnDestroyEffectFinishedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  TutorialLauncherDestroyEffect destroyEffectType = TutorialLauncherDestroyEffect::NONE;
};

// The robot's booster has done its work.
class OnBrivoPowerUpUsedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
