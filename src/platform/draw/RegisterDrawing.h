#pragma once

namespace qv {

// Registers cameras and renderers, and the loaders for textures, sprites, materials and meshes.
void RegisterDrawing();

}  // namespace qv
