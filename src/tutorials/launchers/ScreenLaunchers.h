#pragma once

#include "map/flow/FlowAction.h"
#include "tutorials/launchers/AbstractTutorialLauncher.h"
#include "ui/windows/WindowId.h"

// Launchers for events outside the board.

namespace qv {

// Fires when its scene starts, before the launcher's first frame.
class OnStartSceneTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override { PlayTutorialItems(); }
};

// Fires when the TutorialButton with the id tutorialButtonId becomes visible.
class OnTutorialButtonShowedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string tutorialButtonId;
};

// Fires when a certain window opens and the player has just won a certain level.
class OnPopupShownInAfterWonLevelLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;

  std::string chapter;
  int levelNumber = 0;
  int difficulty = 0;  // -1 for any
  WindowId windowId = WindowId::None;
};

// Fires every time unlimited lives are activated.
class OnUnlimitedLivesActivated : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// Fires as a step of the map's flow, which waits until the tutorial is over. Each launcher only takes part in
// the first flow after its creation.
class AbstractMapTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  virtual void ThrowLauncher() { PlayTutorialItems(); }
  virtual bool CheckThrowing() const { return true; }

  // The step after which the tutorial is inserted into the map's flow.
  FlowActionType initFlowAction = FlowActionType::LASTPLAYEDLEVELBUTTON;
  FlowActionType endFlowAction = FlowActionType::ENDPOINT;  // the step at which the flow continues afterwards
};

// Fires when the map opens.
class OnStartMapTutorialLauncher : public AbstractMapTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
};

// Fires when the map opens after the player has won a certain level. If `difficulty` is -1, it also fires on
// later visits, as long as this is the furthest level that the player has won.
class OnLevelWonTutorialLauncher : public AbstractMapTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  bool CheckThrowing() const override;

  std::string chapter;
  int levelNumber = 0;
  int difficulty = -1;  // -1 for any
};

}  // namespace qv
