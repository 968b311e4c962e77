#pragma once

#include <optional>

#include "platform/object/Component.h"
#include "ui/windows/WindowViewConfiguration.h"

namespace qv {

class Window;

// Fills in the texts and pictures of a window. This component is on the root of the window's template.
class WindowViewConfigurator : public Component {
 public:
  // Returns null until the window is shown for the first time.
  Window* GetWindow() const { return ownWindow; }
  // Returns the configuration with which the window was opened. Returns null if there was none, or if the
  // window is hidden.
  const WindowViewConfiguration* Configuration() const { return applied ? &*applied : nullptr; }
  WindowContext Context() const { return applied ? applied->Context : WindowContext::None; }

  void Init(Window& window) { ownWindow = &window; }
  void Terminate();
  // If the view throws an exception, it is logged, and the window is shown with whatever has been configured.
  void SetConfiguration(const WindowViewConfiguration& configuration);

  // Called each time the window is shown or reconfigured. When it is shown, the instance is still inactive,
  // so coroutines can't be started here.
  virtual void StaticConfigure() {}
  // Called after StaticConfigure if there is a configuration, and again whenever the window is reconfigured.
  virtual void DynamicConfigure(const WindowViewConfiguration&) {}

 private:
  Window* ownWindow = nullptr;
  std::optional<WindowViewConfiguration> applied;
};

}  // namespace qv
