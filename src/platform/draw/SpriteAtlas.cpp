/*
 * Turns an atlas description from JSON into sprites in world units. Load reads and parses the
 * text, finds the textures through Resources, then builds each sprite with ReadSprite. Textures
 * belong to Resources; sprites only point to them. While loading, the density, mipmap and repeat
 * settings are also passed on to the textures.
 */
#include "platform/draw/SpriteAtlas.h"

#include <nlohmann/json.hpp>

#include "platform/content/ContentFolder.h"
#include "platform/content/Resources.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"
#include "platform/draw/Texture.h"

namespace qv {

namespace {

const Texture* TextureOf(const std::string& file, float density, float unitsHigh = 0) {
  // Textures are looked up without their extension, so "art/tiles.png" becomes "art/tiles".
  const Texture* texture = Resources::All().Find<Texture>(file.substr(0, file.rfind('.')));
  if (texture) texture->SetDensity(density, unitsHigh);
  return texture;
}

// Coordinates in the file are in pixels from the upper left.
Sprite ReadSprite(const Json& json, const Texture* texture, float pixelsPerUnit) {
  auto number = [&](const char* name) { return json.at(name).get<float>(); };
  vec2 pixels(number("w"), number("h"));
  // Without a texture, the sprite's own pixels serve as the divisor, so its size and border still
  // come out right.
  vec2 whole = texture ? vec2(texture->width, texture->height) : pixels;
  Sprite sprite;
  sprite.texture = texture;
  // Flips y, since uv starts at the bottom: in a texture 256 pixels high, y = 16 and h = 64 give
  // (256 - 16 - 64) / 256 = 0.6875.
  sprite.uv = {vec2(number("x"), whole.y - number("y") - pixels.y) / whole, pixels / whole};
  sprite.size = pixels / pixelsPerUnit;
  for (int i = 0; i < 2; ++i) sprite.pivot[i] = json.at("pivot").at(static_cast<std::size_t>(i)).get<float>();
  for (int i = 0; i < 4; ++i)
    sprite.border[i] = json.at("border").at(static_cast<std::size_t>(i)).get<float>() / pixelsPerUnit;
  if (texture && json.value("repeat", false)) texture->SetRepeating(true);
  return sprite;
}

}  // namespace

std::unique_ptr<SpriteAtlas> SpriteAtlas::Load(const std::string& name) {
  const std::string file = "art/" + name + ".json";
  const std::optional<std::string> text = ReadContent(file);
  if (!text) return nullptr;
  auto atlas = std::make_unique<SpriteAtlas>();
  Reading reading(file);
  Json json;
  // An unreadable file gives an empty atlas, while null means that there is no file.
  if (!ParseJson(*text, json, reading)) return atlas;
  try {
    const float density = json.at("pixelsPerUnit").get<float>();
    float pixelsPerUnit = density * json.value("unitsPerWorldUnit", 1.0f);
    const Texture* shared = json.contains("texture") ? TextureOf(json["texture"], density) : nullptr;
    if (shared && json.value("shrinks", false)) shared->SetShrinking();
    for (const auto& [key, sprite] : json.at("sprites").items()) {
      const bool isSingle = sprite.contains("texture");
      const Texture* own =
          isSingle ? TextureOf(sprite["texture"], density, sprite.value("unitsHigh", 0.0f)) : shared;
      atlas->sprites[key] = ReadSprite(sprite, own, pixelsPerUnit);
    }
  } catch (const std::exception& error) {
    // Sprites that were read before the error stay in the atlas.
    reading.Refuse("the atlas is damaged: {}", error.what());
  }
  return atlas;
}

}  // namespace qv
