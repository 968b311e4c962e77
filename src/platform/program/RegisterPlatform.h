#pragma once

namespace qv {

// Registers the platform's components for use in content, and its kinds of resources with the loader. The
// program and every test call this first. Each folder has a function like this, for example RegisterDrawing,
// which is called here. Without them, the linker would leave out classes that nothing refers to.
void RegisterPlatform();

}  // namespace qv
