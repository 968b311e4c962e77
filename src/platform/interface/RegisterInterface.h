#pragma once

namespace qv {

// Registers the components and fonts of the interface.
void RegisterInterface();

}  // namespace qv
