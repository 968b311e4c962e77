#pragma once

namespace qv {

// Registers the components of the hub and the maps, so that content files can use them.
void RegisterMap();

}  // namespace qv
