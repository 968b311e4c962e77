#pragma once

#include <memory>

#include "platform/interface/NamedCall.h"
#include "ui/input/InputManager.h"
#include "ui/windows/WindowId.h"

namespace qv {

class Button;
class Window;
class WindowManager;

// What the back key needs to know of the place behind the windows. Any active component may answer.
class IBackKeyPlace {
 public:
  // A level is being played, and can be paused.
  virtual bool MayPause() const { return false; }
  // There is nowhere left to go back to, as at the hub's table: the key asks whether to quit.
  virtual bool AsksToQuit() const { return false; }

 protected:
  ~IBackKeyPlace() = default;
};

// Stands beside a button of a window and takes its clicks through the InputManager, and Escape too if it is
// the window's back button.
class GUIInput : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  void OnClick() { InputManager::Instance()->RegisterInput(*this); }
  virtual void Action() = 0;

  bool isBackButton = false;
  bool isPauseButton = false;  // a back button that hears the key only while the level is played
  std::vector<std::unique_ptr<InputManager::InputRestriction>> restrictions;

 private:
  void HandleBackKey(WindowManager& manager);
  bool PlaceSays(bool (IBackKeyPlace::*question)() const) const;
  bool TakesBackKey(const Window* popup) const;
  bool LiesIn(const SceneObject* window) const;

  Ref<Button> button;
};

// A button that calls methods by their names.
class InputGlentAction : public GUIInput {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void Action() override;

  std::vector<NamedCall> action;
  std::string clickAudioEvent;        // besides the click that every button makes
  bool multiTouchRestriction = true;  // not while two fingers are down
  bool popUpOpenRestriction = false;  // not while any popup is open
};

// A button that opens a window, or goes back.
class InputWindowNavigation : public GUIInput {
 public:
  static void Describe(ClassDescription& is);

  void Action() override;

  WindowId windowId = WindowId::None;
  bool backButton = false;
};

}  // namespace qv
