#pragma once

#include <memory>

#include "platform/interface/NamedCall.h"
#include "ui/input/InputManager.h"
#include "ui/windows/WindowId.h"

namespace qv {

class Button;
class Window;
class WindowManager;

// Implemented by components that define what the back key does in their scene. Inactive components have no
// effect.
class IBackKeyPlace {
 public:
  // Returns whether a level is being played and can be paused.
  virtual bool MayPause() const { return false; }
  // Returns whether there is nothing to go back to, as in the hub. The back key then asks whether to quit the
  // game.
  virtual bool AsksToQuit() const { return false; }

 protected:
  ~IBackKeyPlace() = default;
};

// Base class for the action of a button in a window. Passes clicks to the InputManager, and also handles
// Escape if this is the window's back button.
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
  bool isPauseButton = false;  // needs isBackButton; Escape then only works while a level can be paused
  std::vector<std::unique_ptr<InputManager::InputRestriction>> restrictions;

 private:
  void HandleBackKey(WindowManager& manager);
  bool IsTrueForAnyPlace(bool (IBackKeyPlace::*question)() const) const;
  bool HasBackButton(const Window* popup) const;
  bool LiesIn(const SceneObject* window) const;

  Ref<Button> button;
};

// Calls methods by name when the button is clicked.
class InputGlentAction : public GUIInput {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void Action() override;

  std::vector<NamedCall> action;
  std::string clickAudioEvent;        // played in addition to the click sound of all buttons
  bool multiTouchRestriction = true;  // ignore clicks while two fingers are down
  bool popUpOpenRestriction = false;  // ignore clicks while any popup is open
};

// Opens a window or goes back when the button is clicked.
class InputWindowNavigation : public GUIInput {
 public:
  static void Describe(ClassDescription& is);

  void Action() override;

  WindowId windowId = WindowId::None;
  bool backButton = false;
};

}  // namespace qv
