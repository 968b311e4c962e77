#pragma once

#include <optional>

#include "platform/object/Component.h"
#include "ui/windows/WindowViewConfiguration.h"

namespace qv {

class Window;

// What a window shows: a component on the root of its template that fills in texts and pictures.
class WindowViewConfigurator : public Component {
 public:
  // Null before its first show.
  Window* GetWindow() const { return ownWindow; }
  // What it was opened with; null if that was nothing, and once it has hidden.
  const WindowViewConfiguration* Configuration() const { return applied ? &*applied : nullptr; }
  WindowContext Context() const { return applied ? applied->Context : WindowContext::None; }

  void Init(Window& window) { ownWindow = &window; }
  void Terminate();
  // An error in the view is logged, and the window shows as far as it got.
  void SetConfiguration(const WindowViewConfiguration& configuration);

  // At every show, while the instance is still inactive: no routine starts here.
  virtual void StaticConfigure() {}
  // After that, if the caller gave a configuration; again whenever the window is reconfigured.
  virtual void DynamicConfigure(const WindowViewConfiguration&) {}

 private:
  Window* ownWindow = nullptr;
  std::optional<WindowViewConfiguration> applied;
};

}  // namespace qv
