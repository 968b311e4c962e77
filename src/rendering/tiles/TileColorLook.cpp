/*
 * Applies one colour entry to whichever sprite, text and particle components the object has.
 * TileGraphicController calls Show for the looks in each template it spawns.
 */
#include "rendering/tiles/TileColorLook.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/text/TextRenderer.h"

namespace qv {

void TileColorLook::Describe(ClassDescription& is) {
  is.Named("TileColorLook");
  is.Field("sprites", &TileColorLook::sprites);
  is.Field("tints", &TileColorLook::tints);
}

void TileColorLook::Show(int tileColor) {
  // Colour 1 gives index 0. Colour 0 gives -1, which becomes a huge unsigned number, so the size
  // checks below reject it too.
  const auto place = static_cast<std::size_t>(tileColor - 1);
  auto* picture = Object().Find<SpriteRenderer>();
  if (picture && place < sprites.size()) picture->sprite = sprites[place];
  if (place >= tints.size()) return;
  // Keeps the sprite's own alpha, so tinting doesn't undo a fade. Text and particles take the
  // whole tint, including its alpha.
  if (picture) picture->color = Color(vec3(tints[place]), picture->color.a);
  if (auto* text = Object().Find<TextRenderer>()) text->lowerColor = tints[place];
  if (auto* particles = Object().Find<ParticleSystem>()) particles->color = tints[place];
}

}  // namespace qv
