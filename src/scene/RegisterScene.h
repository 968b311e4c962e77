#pragma once

namespace qv {

// Makes the classes of the scenes behind the board known to content.
void RegisterScene();

}  // namespace qv
