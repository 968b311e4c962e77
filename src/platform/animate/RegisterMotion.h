#pragma once

namespace qv {

// Registers animators, particles, trails and clips for use in content.
void RegisterMotion();

}  // namespace qv
