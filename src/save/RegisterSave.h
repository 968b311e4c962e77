#pragma once

namespace qv {

// Makes the memory card known to content.
void RegisterSave();

}  // namespace qv
