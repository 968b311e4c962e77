#pragma once

namespace qv {

// Registers the components of this folder, so that content files can use them.
void RegisterTutorials();

}  // namespace qv
