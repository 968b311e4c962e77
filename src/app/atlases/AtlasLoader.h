#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/atlases/SpriteSet.h"
#include "platform/object/Component.h"

namespace qv {

// The pictures of tiles, items and rewards, by their names. Each look-up gives null for a name that it lacks.
class AtlasLoader : public Component {
 public:
  static constexpr const char* PATH = "templates/Game/Thumbnails/AtlasLoader";

  static void Describe(ClassDescription& is);

  // The root's; where there is no root, one with what comes with the game.
  static const AtlasLoader& InPlay();

  SpriteSet gameSprites;
  SpriteSet customSprites;  // the present chapter's
  SpriteSet UISprites;

  // The sets are asked in the order above.
  const Sprite* GetSpriteFromAtlas(std::string_view name) const;
  const Sprite* GetGameSpriteFromAtlas(std::string_view name) const;
  const Sprite* GetUISpriteFromAtlas(std::string_view name) const { return UISprites.Find(name); }
  std::vector<const Sprite*> GetAllGameSpritesFromAtlas() const;
};

// Carries a chapter's own sprites, in its template "Custom_Game_Atlas".
class CustomAtlasGameLoader : public Component {
 public:
  static void Describe(ClassDescription& is);
  SpriteSet sprite;
};

// The portraits of a chapter's characters, in its template "PortraitAtlas".
class PortraitAtlasLoader : public Component {
 public:
  static void Describe(ClassDescription& is);
  SpriteSet sprites;

  const Sprite* GetPortraitSpriteFromAtlas(std::string_view name) const { return sprites.Find(name); }
};

// The store's pictures. Their names come from offers that people have typed, and are taken kindly.
class ShopAtlasLoader : public Component {
 public:
  static constexpr const char* PATH = "templates/store/ShopAtlasLoader";

  static void Describe(ClassDescription& is);
  SpriteSet sprites;
  SpriteSet BundlesSprites;  // those that promotions have brought

  const Sprite* GetShopSpriteFromAtlas(std::string_view name) const;
  // Takes in a promotion's sprites, each once.
  void AddBundleSprites(const SpriteSet& added);

  // Without blanks around it, large letters and ".png".
  static std::string ClearName(std::string_view name);
};

// Carries a promotion's pictures for the store, in its template "CustomShopAtlas".
class CustomAtlasShopLoader : public Component {
 public:
  static void Describe(ClassDescription& is);
  SpriteSet sprite;
};

}  // namespace qv
