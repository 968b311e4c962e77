#pragma once

namespace qv {

// Registers the components of the hub's window and of the popups on the maps.
void RegisterHubScreens();

}  // namespace qv
