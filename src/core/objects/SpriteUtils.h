#pragma once

#include <memory>

#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/Texture.h"

namespace qv {

// Makes an object by itself that looks like a tile: the same sprite at the same place and size, in front of
// the board. It is its maker's.
SceneObject& CopyTile(const SpriteRenderer& renderer, const SceneObject& instancedTile);
SceneObject& CopyTile(const Sprite& sprite, const SceneObject& instancedTile, vec3 spawnPosition);

// A texture with exactly the sprite's pixels: the sprite's own if it fills all of it.
std::shared_ptr<const Texture> GetTextureFromSprite(const Sprite& sprite);

}  // namespace qv
