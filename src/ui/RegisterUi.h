#pragma once

namespace qv {

// Registers the classes of this folder, so that content files can use them.
void RegisterUi();

}  // namespace qv
