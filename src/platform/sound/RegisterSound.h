#pragma once

namespace qv {

// Registers the sound components for use in content, and sound clips with the resource loader.
void RegisterSound();

}  // namespace qv
