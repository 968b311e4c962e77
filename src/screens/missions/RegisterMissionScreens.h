#pragma once

namespace qv {

// Makes the popups of missions and of the album known to content.
void RegisterMissionScreens();

}  // namespace qv
