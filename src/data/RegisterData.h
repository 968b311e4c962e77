#pragma once

namespace qv {

// Registers the classes of src/data, so that content and levels can refer to them by name.
void RegisterData();

}  // namespace qv
