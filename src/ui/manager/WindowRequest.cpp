/*
 * Turns window requests and their priorities into text for log messages.
 */
#include "ui/manager/WindowRequest.h"

#include "platform/describe/EnumNames.h"
#include "ui/windows/Window.h"

namespace qv {

const EnumNames& NamesOf(NavigationActionPriority) {
  // Listed in the order of the enumerators.
  static const EnumNames names{"ExecuteIfReady", "ExecuteWhenReady"};
  return names;
}

std::string WindowAndNavigationAction::ToString() const {
  // Back has no target, so it is handled before the window is checked.
  if (action == NavigationAction::Back) return "NavigationAction: Back";
  if (!target.window) return "Navigation Action ???";
  return Format("NavigationAction : {} : {}",
                action == NavigationAction::NavigateTo ? "NavigateTo" : "ClosePopup", target.window->Name());
}

}  // namespace qv
