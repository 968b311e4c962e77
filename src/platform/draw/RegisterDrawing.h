#pragma once

namespace qv {

// Makes cameras and renderers known to content, and lets the resources find textures, sprites, materials and
// meshes.
void RegisterDrawing();

}  // namespace qv
