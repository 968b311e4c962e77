#pragma once

#include <memory>

#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/Texture.h"

namespace qv {

// Creates a separate object that looks like a tile. It has the same sprite, position and size, but is drawn
// in front of the board. The caller has to destroy it.
SceneObject& CopyTile(const SpriteRenderer& renderer, const SceneObject& instancedTile);
SceneObject& CopyTile(const Sprite& sprite, const SceneObject& instancedTile, vec3 spawnPosition);

// Returns a texture that contains only the sprite's pixels. If the sprite fills its whole texture, returns
// that texture.
std::shared_ptr<const Texture> GetTextureFromSprite(const Sprite& sprite);

}  // namespace qv
