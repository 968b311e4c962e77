#pragma once

namespace qv {

// Makes the classes and fonts of the interface known to content.
void RegisterInterface();

}  // namespace qv
