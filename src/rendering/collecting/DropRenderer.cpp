/*
 * Gives a tile a random sprite and shows its effects, either at creation or once the tile has
 * faded in. QVDropRenderer first replaces the sprites with those from the active atlas and adds
 * particle effects for the current planet, so both steps come before the base class's WhenCreated.
 * The particles may arrive later if they come from a bundle.
 */
#include "rendering/collecting/DropRenderer.h"

#include "app/atlases/AtlasLoader.h"
#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "levelflow/CurrentChapter.h"
#include "platform/animate/Tweens.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"
#include "rendering/tiles/QVTileGraphicController.h"

namespace qv {

void DoubleParticles::Describe(ClassDescription& is) {
  is.Field("partGlow", &DoubleParticles::partGlow);
  is.Field("effectShine", &DoubleParticles::effectShine);
}

void DoubleParticles::SetActive(bool on) const {
  for (const Ref<SceneObject>& effect : {partGlow, effectShine})
    if (effect) effect->SetActive(on);
}

void DropRenderer::Describe(ClassDescription& is) {
  is.Extends<TileSpriteRenderer>();
  is.Named("DropRenderer");
  is.Field("spriteOptions", &DropRenderer::spriteOptions);
  is.Field("effectOptions", &DropRenderer::effectOptions);
}

void DropRenderer::WhenCreated() {
  TileSpriteRenderer::WhenCreated();
  if (spriteRenderer && !spriteOptions.empty()) {
    // ShowEffects uses the same index, so effectOptions must be in the same order as
    // spriteOptions.
    randomIndex = static_cast<std::size_t>(GetWorld().looks.Range(0, static_cast<int>(spriteOptions.size())));
    spriteRenderer->sprite = spriteOptions[randomIndex];
  }
  // The qualified name bypasses the override in QVDropRenderer, so this switches only
  // effectOptions.
  if (!hasAppearEffect) DropRenderer::ShowEffects();
}

void DropRenderer::ExecuteAppearEffect() {
  // This call to ShowEffects is virtual, so a QVDropRenderer shows its particles here instead of
  // effectOptions.
  if (spriteRenderer) FadeTo(spriteRenderer, 1, appearTime).Then(this, [this] { ShowEffects(); });
}

void DropRenderer::ShowEffects() {
  // Also hides the effects of the other sprites, so that at most one entry is active.
  for (std::size_t i = 0; i < effectOptions.size(); ++i) effectOptions[i].SetActive(i == randomIndex);
}

void QVDropRenderer::Describe(ClassDescription& is) {
  is.Extends<DropRenderer>();
  is.Named("QVDropRenderer");
  is.Field("particles", &QVDropRenderer::particles);
}

void QVDropRenderer::WhenCreated() {
  // Has to run before the base class picks a sprite, or the tile would show one that isn't from
  // the active atlas.
  UpdateSprites();
  // Add the particle effects before the base class hides all existing ones until the tile appears.
  Start(UpdateParticles());
  DropRenderer::WhenCreated();
}

void QVDropRenderer::UpdateSprites() {
  // The reference replaces each entry in place, using the path of the old sprite to find the new
  // one. Null entries stay null, which keeps the indices unchanged.
  for (const Sprite*& option : spriteOptions)
    if (option) option = AtlasLoader::Active().GetGameSpriteFromAtlas(option->path);
}

// Adds the effects of the current planet, either from the built-in templates or from the planet's bundle. If
// the bundle hasn't been downloaded, the tile has no effects.
Routine QVDropRenderer::UpdateParticles() {
  const std::string bundle = Format(DROPPER_KEY, ToLower(CurrentChapter()));
  const bool isBuiltIn = DataConf::active.assetBundles.IsPrefabsExcluded(bundle);
  // Passes null on if nothing was loaded, and AddParticle then does nothing.
  const std::function<void(const Template*)> add = [this](const Template* loaded) {
    AddParticle(loaded ? &loaded->Root() : nullptr);
  };
  // Built-in effects are added without waiting. Those from a bundle are awaited one after another,
  // in the order of the names.
  for (const std::string& name : particles) {
    if (isBuiltIn)
      AddParticle(QVTileGraphicController::FindForPlanet(name));
    else
      co_await BundleAssets::WaitGetAssetFromBundleAsync<Template>(bundle, name, add);
  }
}

void QVDropRenderer::AddParticle(const SceneObject* model) {
  if (!model) return;
  // The effect becomes a child of the tile, and the position below centres it there, whatever
  // offset the template has.
  particleArray.push_back(GetWorld().Instantiate(*model, &Object()));
  particleArray.back()->Place().SetLocalPosition({0, 0, 0});
}

void QVDropRenderer::ShowEffects() {
  for (const Ref<SceneObject>& effect : particleArray)
    if (effect) effect->SetActive(true);
}

}  // namespace qv
