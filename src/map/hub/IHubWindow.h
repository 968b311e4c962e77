#pragma once

#include <functional>

#include "ui/manager/WindowManager.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

// What a map asks of the window that lies over it.
class IHubWindow {
 public:
  // Null while another window is the current one.
  static IHubWindow* Find() {
    const WindowManager* manager = WindowManager::Current();
    return manager ? dynamic_cast<IHubWindow*>(manager->CurrentWindow()->View()) : nullptr;
  }

  // The counters, the way back and the options.
  virtual void InteractableTopPanelButtons(bool interactable) = 0;
  // The counters, the way back and the missions.
  virtual void EnableTopButtons(const Owner* sender) = 0;
  virtual void DisableTopButtons(const Owner* sender) = 0;

  virtual void ShowMissionsButton() = 0;

  // Makes a change after which nothing looks as before: what was seen last fades away over it.
  virtual void Dissolve(std::function<void()> change) = 0;

 protected:
  ~IHubWindow() = default;
};

}  // namespace qv
