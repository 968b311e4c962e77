#pragma once

namespace qv {

// Registers the classes of src/core, so that content can refer to them by name.
void RegisterCore();

}  // namespace qv
