#pragma once

namespace qv {

// Registers the components of the planets' maps, so that content files can use them.
void RegisterPlanetMaps();

}  // namespace qv
