#pragma once

#include <functional>

#include "ui/manager/WindowManager.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

// The interface through which a map controls the hub's window.
class IHubWindow {
 public:
  // Returns the hub's window, or null while another window is the current one.
  static IHubWindow* Find() {
    const WindowManager* manager = WindowManager::Current();
    return manager ? dynamic_cast<IHubWindow*>(manager->CurrentWindow()->View()) : nullptr;
  }

  // Enables or disables the counters, the back button and the options button.
  virtual void InteractableTopPanelButtons(bool interactable) = 0;
  // Enable and disable the counters, the back button and the missions button.
  virtual void EnableTopButtons(const Owner* sender) = 0;
  virtual void DisableTopButtons(const Owner* sender) = 0;

  virtual void ShowMissionsButton() = 0;

  // Calls `change`, and cross-fades from the old image to the new one. Used when everything on the screen
  // changes.
  virtual void Dissolve(std::function<void()> change) = 0;

 protected:
  ~IHubWindow() = default;
};

}  // namespace qv
