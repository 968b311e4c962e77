#pragma once

namespace qv {

// Registers the components of the popups for missions and the album.
void RegisterMissionScreens();

}  // namespace qv
