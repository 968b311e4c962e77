#pragma once

namespace qv {

// Says what the folders templates, scenes and data hold.
void RegisterContent();

}  // namespace qv
