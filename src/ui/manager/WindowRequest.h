#pragma once

#include <optional>
#include <string>

#include "ui/windows/WindowViewConfiguration.h"

namespace qv {

class Window;

// What happens to a request while the manager is busy: it is dropped or queued.
enum NavigationActionPriority { ExecuteIfReady, ExecuteWhenReady };
const EnumNames& NamesOf(NavigationActionPriority);

enum class NavigationAction { NavigateTo, Back, ClosePopup };

struct WindowAndConfiguration {
  bool operator==(const WindowAndConfiguration&) const = default;

  Window* window = nullptr;
  std::optional<WindowViewConfiguration> configuration{};
};

// A request in the manager's queue.
struct WindowAndNavigationAction {
  bool operator==(const WindowAndNavigationAction&) const = default;
  std::string ToString() const;

  NavigationAction action = NavigationAction::Back;
  WindowAndConfiguration target{};
  bool force = true;  // for Back: also close popups that can't be dismissed
};

}  // namespace qv
