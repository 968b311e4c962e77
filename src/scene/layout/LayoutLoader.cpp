#include "scene/layout/LayoutLoader.h"

#include "data/BlackBoard.h"
#include "platform/base/SmallLetters.h"
#include "platform/describe/Describe.h"
#include "scene/layout/BaseLayout.h"

namespace qv {

void LayoutLoader::Describe(ClassDescription& is) { is.Named("LayoutLoader"); }

Routine LayoutLoader::LoadLayout(const Level& level) {
  // A scene in which a layout is being worked on has it standing there already.
  Ref<BaseLayout> layout = GetWorld().Find<BaseLayout>();
  const Level record = level;
  if (!layout && !record.layoutPrefab.empty() && record.layoutPrefab != EMPTY_WORLD) {
    const std::string bundle = "layouts/" + SmallLetters(BlackBoard::Instance()->chapterName);
    co_await source.Fetch(SceneTemplate::Kind::LAYOUT, bundle, record.layoutPrefab);
    layout = SetUp();
  }
  if (!layout) {
    co_await source.Fetch(SceneTemplate::Kind::LAYOUT, "", EMPTY_WORLD);
    layout = SetUp();
  }
  if (!layout) co_return;
  co_await layout->LoadNextCharacters(record);
  layout->Initialize();
}

BaseLayout* LayoutLoader::SetUp() const {
  if (!source.Root()) return nullptr;
  const auto* layout = source.Root()->Find<BaseLayout>();
  if (layout && layout->foregroundCamera) return &GetWorld().Instantiate(*layout);
  LogWarning("The scene goes without \"{}\": that is no layout with a camera", source.Root()->name);
  return nullptr;
}

}  // namespace qv
