#pragma once

namespace qv {

// Makes the classes of the hub and its maps known to content.
void RegisterMap();

}  // namespace qv
