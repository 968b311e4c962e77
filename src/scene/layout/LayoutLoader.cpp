/*
 * Provides a level's layout: one already in the world, else the level's own, else the empty one. A
 * layout that has to be loaded is fetched as a template and checked by SetUp before it is copied
 * into the world; then the characters follow.
 */
#include "scene/layout/LayoutLoader.h"

#include "data/BlackBoard.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "scene/layout/BaseLayout.h"

namespace qv {

void LayoutLoader::Describe(ClassDescription& is) { is.Named("LayoutLoader"); }

Routine LayoutLoader::LoadLayout(const Level& level) {
  // Scenes for editing a layout already contain one. In that case, don't load another.
  Ref<BaseLayout> layout = GetWorld().Find<BaseLayout>();
  // The coroutine may outlive the caller's level, and LoadNextCharacters needs one that stays
  // valid, so it gets this copy.
  const Level record = level;
  if (!layout && !record.layoutPrefab.empty() && record.layoutPrefab != EMPTY_WORLD) {
    const std::string bundle = "layouts/" + ToLower(BlackBoard::Instance()->chapterName);
    co_await source.Fetch(SceneTemplate::Kind::LAYOUT, bundle, record.layoutPrefab);
    layout = SetUp(record.layoutPrefab);
  }
  if (!layout) {
    co_await source.Fetch(SceneTemplate::Kind::LAYOUT, "", EMPTY_WORLD);
    layout = SetUp(EMPTY_WORLD);
  }
  if (!layout) co_return;
  // Characters come first, so that they are in place when Initialize raises OnLayoutLoaded.
  co_await layout->LoadNextCharacters(record);
  layout->Initialize();
}

BaseLayout* LayoutLoader::SetUp(const std::string& name) const {
  if (!source.Root()) return nullptr;
  const auto* layout = source.Root()->Find<BaseLayout>();
  if (!layout || !layout->foregroundCamera) {
    LogWarning("Cannot add \"{}\" to the scene: not a layout with a camera", name);
    return nullptr;
  }
  BaseLayout& copy = GetWorld().Instantiate(*layout);
  copy.Object().name = name;
  return &copy;
}

}  // namespace qv
