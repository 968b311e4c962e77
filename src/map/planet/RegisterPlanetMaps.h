#pragma once

namespace qv {

// Makes all that stands on a planet's map known to content.
void RegisterPlanetMaps();

}  // namespace qv
