#pragma once

namespace qv {

// Makes the sound's components known to content, and its clips to the resources.
void RegisterSound();

}  // namespace qv
