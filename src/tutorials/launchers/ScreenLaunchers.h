#pragma once

#include "map/flow/FlowAction.h"
#include "tutorials/launchers/AbstractTutorialLauncher.h"
#include "ui/windows/WindowId.h"

// Launchers that wait for something outside of a level's board.

namespace qv {

// Fires before its own first frame.
class OnStartSceneTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override { PlayTutorialItems(); }
};

// A button that lessons can lift comes into view.
class OnTutorialButtonShowedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string tutorialButtonId;
};

// A window has opened, and the player comes from winning this level.
class OnPopupShownInAfterWonLevelLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;

  std::string chapter;
  int levelNumber = 0;
  int difficulty = 0;  // -1 for any
  WindowId windowId = WindowId::None;
};

// Lives become unlimited; every time.
class OnUnlimitedLivesActivated : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Fires as a step of the map's flow, which waits for its lesson. It has one chance: the first flow that it
// sees.
class AbstractMapTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  virtual void ThrowLauncher() { PlayTutorialItems(); }
  virtual bool CheckThrowing() const { return true; }

  FlowActionType initFlowAction = FlowActionType::LASTPLAYEDLEVELBUTTON;  // the step that it follows
  FlowActionType endFlowAction = FlowActionType::ENDPOINT;                // where the flow goes on
};

// Whenever the map opens.
class OnStartMapTutorialLauncher : public AbstractMapTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
};

// When the map opens after a win of this level; without a difficulty also at any visit while that is the
// farthest won.
class OnLevelWonTutorialLauncher : public AbstractMapTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool CheckThrowing() const override;

  std::string chapter;
  int levelNumber = 0;
  int difficulty = -1;  // -1 for any
};

}  // namespace qv
