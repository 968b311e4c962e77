/*
 * Resolves sprite names against a list of sprites and a list of atlases. Find, FindInLowerCase and
 * All share one traversal, FindFirst, and differ only in the test they pass to it. Atlases are
 * stored by name and looked up on each traversal.
 */
#include "app/atlases/SpriteSet.h"

#include "core/GameNames.h"
#include "platform/base/ToLower.h"
#include "platform/content/Resources.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteAtlas.h"

namespace qv {

namespace {

bool AnswersTo(std::string_view path, std::string_view name) {
  if (name.ends_with(GameNames::ATLAS_IMAGE_EXTENSION)) name = name.substr(0, name.rfind('.'));
  // "icons/gem" matches "icons/gem", "gem" and "gem.png", but not "map/gem". For a path without a
  // slash, rfind returns npos, and adding 1 wraps to 0, so the whole path is compared.
  return path == name || path.substr(path.rfind('/') + 1) == name;
}

}  // namespace

void SpriteSet::Describe(ClassDescription& is) {
  is.Field("sprites", &SpriteSet::sprites);
  is.Field("atlases", &SpriteSet::atlases);
  is.AfterReading(&SpriteSet::Check);
}

// Reports missing atlases. Looking up the other atlases also loads them while their bundle is still open.
void SpriteSet::Check(Reading& reading) {
  // A missing atlas is only reported. It stays in the list, and FindFirst skips it.
  for (const std::string& name : atlases)
    if (!Resources::All().Find<SpriteAtlas>(name)) reading.ReportProblem("atlas \"{}\" not found", name);
}

const Sprite* SpriteSet::Find(std::string_view name) const {
  return FindFirst([&](const std::string& path) { return AnswersTo(path, name); });
}

const Sprite* SpriteSet::FindInLowerCase(std::string_view name) const {
  return FindFirst([&](const std::string& path) { return AnswersTo(ToLower(path), name); });
}

std::vector<const Sprite*> SpriteSet::All() const {
  std::vector<const Sprite*> all;
  // The test always returns false, so the traversal never stops early and visits each sprite.
  FindFirst([&](const std::string& path) {
    all.push_back(Resources::All().Find<Sprite>(path));
    return false;
  });
  return all;
}

// Listed sprites come before atlas sprites, so they win if names are equal. Atlas entries are
// tested by path alone, and only a match is looked up as a sprite.
const Sprite* SpriteSet::FindFirst(const std::function<bool(const std::string& path)>& fits) const {
  for (const Sprite* sprite : sprites)
    if (sprite && fits(sprite->path)) return sprite;
  for (const std::string& name : atlases) {
    const SpriteAtlas* atlas = Resources::All().Find<SpriteAtlas>(name);
    if (!atlas) continue;
    for (const auto& entry : atlas->sprites)
      if (const std::string path = name + "/" + entry.first; fits(path))
        return Resources::All().Find<Sprite>(path);
  }
  return nullptr;
}

}  // namespace qv
