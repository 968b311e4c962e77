#pragma once

namespace qv {

// Registers the components of the missions, so that content can use them.
void RegisterMissions();

}  // namespace qv
