#pragma once

namespace qv {

// Makes the classes of this folder known to content.
void RegisterTutorials();

}  // namespace qv
