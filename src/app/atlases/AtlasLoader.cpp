/*
 * Looks up sprites for the game and the store by searching several sprite sets in a fixed order,
 * where the first match wins. Active chooses between the running game's loader and the built-in
 * template, so lookups also work without a root object. The store's lookup normalises names first
 * and falls back to sprites that promotions have added. The remaining classes just carry a sprite
 * set from a template to the code that copies it.
 */
#include "app/atlases/AtlasLoader.h"

#include <algorithm>

#include "app/QVManager.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"

namespace qv {

void AtlasLoader::Describe(ClassDescription& is) {
  is.Named("AtlasLoader");
  is.Field("gameSprites", &AtlasLoader::gameSprites);
  is.Field("customSprites", &AtlasLoader::customSprites);
  is.Field("UISprites", &AtlasLoader::UISprites);
}

const AtlasLoader& AtlasLoader::Active() {
  // The root's loader is null until LoadAtlas has run. LoadAtlas relies on this, as it gets the
  // template to instantiate from this function.
  if (const QVManager* root = QVManager::Current(); root && root->atlasLoader) return *root->atlasLoader;
  const AtlasLoader* builtIn = FindTemplate<AtlasLoader>(PATH);
  // The function returns a reference and so can't report a missing template as null.
  if (!builtIn) throw std::logic_error(Format("template \"{}\" not found", PATH));
  return *builtIn;
}

const Sprite* AtlasLoader::GetSpriteFromAtlas(std::string_view name) const {
  const Sprite* sprite = GetGameSpriteFromAtlas(name);
  return sprite ? sprite : GetUISpriteFromAtlas(name);
}

const Sprite* AtlasLoader::GetGameSpriteFromAtlas(std::string_view name) const {
  const Sprite* sprite = gameSprites.Find(name);
  return sprite ? sprite : customSprites.Find(name);
}

std::vector<const Sprite*> AtlasLoader::GetAllGameSpritesFromAtlas() const {
  std::vector<const Sprite*> all;
  // The result includes the UI sprites too, and a sprite that belongs to two sets appears twice.
  for (const SpriteSet* set : {&gameSprites, &customSprites, &UISprites})
    std::ranges::copy(set->All(), std::back_inserter(all));
  return all;
}

void CustomAtlasGameLoader::Describe(ClassDescription& is) {
  is.Named("CustomAtlasGameLoader");
  is.Field("sprite", &CustomAtlasGameLoader::sprite);
}

void PortraitAtlasLoader::Describe(ClassDescription& is) {
  is.Named("PortraitAtlasLoader");
  is.Field("sprites", &PortraitAtlasLoader::sprites);
}

void ShopAtlasLoader::Describe(ClassDescription& is) {
  is.Named("ShopAtlasLoader");
  is.Field("sprites", &ShopAtlasLoader::sprites);
}

const Sprite* ShopAtlasLoader::GetShopSpriteFromAtlas(std::string_view name) const {
  // FindInLowerCase needs a lower-case name, which ClearName provides: " Gem.PNG " becomes "gem".
  // The store's own sprites take precedence over a promotion's sprite of the same name.
  const std::string cleared = ClearName(name);
  const Sprite* sprite = sprites.FindInLowerCase(cleared);
  return sprite ? sprite : BundlesSprites.FindInLowerCase(cleared);
}

void ShopAtlasLoader::AddBundleSprites(const SpriteSet& added) {
  // Compares pointers, not names, so different sprites with the same name are both kept and the
  // one added first is found. All also resolves the atlases, so their sprites are added one by
  // one.
  for (const Sprite* sprite : added.All())
    if (std::ranges::count(BundlesSprites.sprites, sprite) == 0) BundlesSprites.sprites.push_back(sprite);
}

std::string ShopAtlasLoader::ClearName(std::string_view name) {
  constexpr std::string_view EXTENSION = GameNames::ATLAS_IMAGE_EXTENSION;
  std::string cleared = ToLower(Trimmed(name));
  // The name is already in lower case here, so ".PNG" is removed too. Each search starts from the
  // beginning, because erasing can join a new match: "a.p.pngng" becomes "a.png", then "a".
  for (std::size_t place; (place = cleared.find(EXTENSION)) != cleared.npos;)
    cleared.erase(place, EXTENSION.size());
  return cleared;
}

void CustomAtlasShopLoader::Describe(ClassDescription& is) {
  is.Named("CustomAtlasShopLoader");
  is.Field("sprite", &CustomAtlasShopLoader::sprite);
}

}  // namespace qv
