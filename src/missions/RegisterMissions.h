#pragma once

namespace qv {

// Makes the rules of the missions known to content.
void RegisterMissions();

}  // namespace qv
