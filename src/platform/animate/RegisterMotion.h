#pragma once

namespace qv {

// Makes animators, particles and trails known to content.
void RegisterMotion();

}  // namespace qv
