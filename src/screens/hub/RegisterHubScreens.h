#pragma once

namespace qv {

// Makes the hub's window and the popups of the maps known to content.
void RegisterHubScreens();

}  // namespace qv
