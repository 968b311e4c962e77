/*
 * Builds detached look-alikes of tiles and extracts a sprite's pixels as a texture. The shorter
 * CopyTile takes the sprite from the renderer and the position from the tile, then leaves the work
 * to the longer one.
 */
#include "core/objects/SpriteUtils.h"

#include <algorithm>

#include "platform/draw/Picture.h"
#include "platform/draw/Sprite.h"
#include "platform/object/World.h"

namespace qv {

SceneObject& CopyTile(const SpriteRenderer& renderer, const SceneObject& instancedTile) {
  return CopyTile(*renderer.sprite, instancedTile, instancedTile.Place().Position());
}

SceneObject& CopyTile(const Sprite& sprite, const SceneObject& instancedTile, vec3 spawnPosition) {
  SceneObject& copy = World::Current().NewObject("Copy of " + sprite.path);
  copy.layer = instancedTile.layer;
  copy.Place().SetLocalScale(instancedTile.Place().Scale());
  copy.Place().SetPosition(spawnPosition);
  copy.Place().SetRotation(instancedTile.Place().Rotation());
  auto& renderer = copy.Add<SpriteRenderer>();
  renderer.sprite = &sprite;
  renderer.order = 100;
  renderer.SetSortingLayer("Tiles");
  return copy;
}

std::shared_ptr<const Texture> GetTextureFromSprite(const Sprite& sprite) {
  const Texture& texture = *sprite.texture;
  vec2 whole(texture.width, texture.height);
  // uv holds fractions of the texture: a corner at 0.25 in a texture 256 pixels wide gives column
  // 64. Rounding absorbs floating-point error.
  ivec2 corner = glm::round(sprite.uv.corner * whole);
  ivec2 size = glm::round(sprite.uv.size * whole);
  // This shared_ptr has no owner, so it does not keep the sprite's texture alive.
  if (size == ivec2(texture.width, texture.height)) return {std::shared_ptr<const Texture>(), &texture};
  Picture all = texture.Read();
  Picture part(size.x, size.y);
  // Copies row by row, with four bytes per pixel. Nothing is copied if the picture read is empty.
  for (int y = 0; y < size.y && !all.IsEmpty(); ++y)
    std::copy_n(all.bytes.begin() + 4 * ((corner.y + y) * all.width + corner.x), 4 * size.x,
                part.bytes.begin() + 4 * y * size.x);
  return Texture::Make(part);
}

}  // namespace qv
