#pragma once

#include "core/FSM.h"
#include "core/Singleton.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// Opens the first window of a scene. The scene's windows are placed at `position`, which by default is far
// outside the view of the scene's own cameras.
void OpenFirstWindow(WindowId id, vec3 position = {0, 10000, 0});

// Base class for scenes that only consist of a menu. It has a state machine with a single state, and a window
// that opens once the game is ready.
class MenuScene {
 public:
  struct MenuState : FSM::FSMState {};

  void ChangeStateToMenu(const FSM::Parameters& parameters = {}) { fsm->ChangeState(&menuState, parameters); }

 protected:
  void Open(Component& owner, const std::string& name, WindowId window);

 private:
  Ref<FSM> fsm;
  MenuState menuState;
};

// The scene that asks for the player's age.
class AgeGateFSM : public Singleton<AgeGateFSM>, public MenuScene {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The home screen. While it is open, the bundles of the chapters that the player can reach soon are
// downloaded.
class MainFSM : public Singleton<MainFSM>, public MenuScene {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The scene of a live event. Its content comes from the current chapter's event bundle, if there is one.
class EventSceneManager : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
