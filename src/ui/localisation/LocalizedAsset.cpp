/*
 * Swaps the pictures of an image, or the main texture of a mesh, for variants whose path ends in
 * the current language. This happens on creation and again after each language change. By then the
 * picture may already be a variant, so the lookup starts from the path without its language
 * suffix.
 */
#include "ui/localisation/LocalizedAsset.h"

#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Texture.h"
#include "platform/interface/Image.h"

namespace qv {

namespace {

// Returns the variant of a picture for the current language. If there is none, returns the picture without a
// language suffix.
template <class Kind>
const Kind* FindLocalized(const Kind* picture) {
  if (!picture || picture->path.empty()) return picture;
  std::string plain = picture->path;
  const std::size_t mark = plain.rfind('_');
  // Cuts the ending only if it names a language. In Japanese, "signs/exit_big" stays whole and
  // "signs/exit_big_Japanese" is tried first, then "signs/exit_big".
  if (mark != plain.npos && EnumNamed<ForceLanguagesEnum>(plain.substr(mark + 1))) plain.erase(mark);
  for (const std::string& path : {plain + "_" + Localization::Current().Language(), plain})
    if (const Kind* found = Resources::All().Find<Kind>(path)) return found;
  return picture;
}

}  // namespace

void LocalizedAsset::Describe(ClassDescription& is) {
  is.Named("LocalizedAsset");
  is.Field("localizeTarget", &LocalizedAsset::localizeTarget);
}

void LocalizedAsset::WhenCreated() {
  LocalizeAsset();
  Localization::OnLanguageSetted.Subscribe(this, [this](const std::string&) { LocalizeAsset(); });
}

void LocalizedAsset::LocalizeAsset() { LocalizeAsset(localizeTarget.Get()); }

void LocalizedAsset::LocalizeAsset(SceneObject* target) {
  if (!target) return LogError("LocalizedAsset target is null");
  auto* mesh = target->Find<MeshRenderer>();
  if (auto* image = target->Find<Image>()) {
    image->sprite = FindLocalized(image->sprite);
    image->texture = FindLocalized(image->texture);
  } else if (mesh && mesh->Info().type == typeid(MeshRenderer)) {
    // Reached only if the renderer is exactly a MeshRenderer. Types derived from it end in the
    // error below.
    LocalizeAsset(mesh->OwnMaterial());
  } else {
    const Renderer* other = target->Find<Renderer>();
    LogError("Could not localize this object type: {}", other ? other->Info().name : target->name);
  }
}

void LocalizedAsset::LocalizeAsset(Material& target) {
  if (const Texture* texture = target.GetTexture("_MainTex"))
    target.SetTexture("_MainTex", FindLocalized(texture));
}

}  // namespace qv
