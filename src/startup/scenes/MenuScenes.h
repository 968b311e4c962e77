#pragma once

#include "core/FSM.h"
#include "core/Singleton.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// Shows the window with which a scene begins, by default far from whatever the scene's cameras see.
void OpenFirstWindow(WindowId id, vec3 position = {0, 10000, 0});

// What the scenes that are one menu have in common: a machine of one state, and a window that opens once the
// game is ready.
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

// Home. While the player is here, the bundles of the chapters in reach come in.
class MainFSM : public Singleton<MainFSM>, public MenuScene {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

// The scene of a live event, whose content is that of the current chapter's bundle, if there is one.
class EventSceneManager : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

}  // namespace qv
