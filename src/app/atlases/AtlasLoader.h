#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/atlases/SpriteSet.h"
#include "platform/object/Component.h"

namespace qv {

// The sprites of tiles, items and rewards. Functions that search by name return null if the name is unknown.
class AtlasLoader : public Component {
 public:
  static constexpr const char* PATH = "templates/Game/Thumbnails/AtlasLoader";

  static void Describe(ClassDescription& is);

  // Returns QVManager's atlas loader. If there is no QVManager, returns the template, which contains the
  // built-in sprites.
  static const AtlasLoader& Active();

  SpriteSet gameSprites;
  SpriteSet customSprites;  // the current planet's own sprites
  SpriteSet UISprites;

  // Searches gameSprites, customSprites and UISprites, in this order.
  const Sprite* GetSpriteFromAtlas(std::string_view name) const;
  const Sprite* GetGameSpriteFromAtlas(std::string_view name) const;
  const Sprite* GetUISpriteFromAtlas(std::string_view name) const { return UISprites.Find(name); }
  std::vector<const Sprite*> GetAllGameSpritesFromAtlas() const;
};

// Contains a planet's own sprites. Used in the planet's template "Custom_Game_Atlas".
class CustomAtlasGameLoader : public Component {
 public:
  static void Describe(ClassDescription& is);
  SpriteSet sprite;
};

// Contains the portraits of a planet's characters. Used in the planet's template "PortraitAtlas".
class PortraitAtlasLoader : public Component {
 public:
  static void Describe(ClassDescription& is);
  SpriteSet sprites;

  const Sprite* GetPortraitSpriteFromAtlas(std::string_view name) const { return sprites.Find(name); }
};

// The sprites of the store. Offers refer to them by names that are typed by hand, so case, surrounding spaces
// and file extensions are ignored.
class ShopAtlasLoader : public Component {
 public:
  static constexpr const char* PATH = "templates/store/ShopAtlasLoader";

  static void Describe(ClassDescription& is);
  SpriteSet sprites;
  SpriteSet BundlesSprites;  // sprites added by promotions

  const Sprite* GetShopSpriteFromAtlas(std::string_view name) const;
  // Adds a promotion's sprites, except for those that have already been added.
  void AddBundleSprites(const SpriteSet& added);

  // Trims a name, converts it to lower case and removes ".png".
  static std::string ClearName(std::string_view name);
};

// Contains a promotion's sprites for the store. Used in the promotion's template "CustomShopAtlas".
class CustomAtlasShopLoader : public Component {
 public:
  static void Describe(ClassDescription& is);
  SpriteSet sprite;
};

}  // namespace qv
