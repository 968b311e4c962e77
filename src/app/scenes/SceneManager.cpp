/*
 * Sorts scenes into types by name and keeps the active and the second type up to date through the
 * world's scene events.
 */
#include "app/scenes/SceneManager.h"

#include "core/GameNames.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Two names share BrivoBay, so those scenes cannot be told apart by type.
constexpr std::pair<const char*, SceneEnum> KINDS_OF_SCENES[] = {
    {GameNames::PERMISSIONS_SCENE, SceneEnum::Permissions},
    {GameNames::SPLASH_SCENE, SceneEnum::Splash},
    {GameNames::MAIN_SCENE, SceneEnum::Main},
    {GameNames::BRIVOBAY_SCENE, SceneEnum::BrivoBay},
    {GameNames::BRIVOBAY_SCENE_FTUE, SceneEnum::BrivoBay},
    {GameNames::GAME_SCENE, SceneEnum::Game},
    {GameNames::GAME_EMPTY, SceneEnum::Empty}};

SceneEnum KindOf(const Scene& scene) {
  for (const auto& [name, kind] : KINDS_OF_SCENES)
    if (ToLower(name) == ToLower(scene.name)) return kind;
  return SceneEnum::Map;
}

}  // namespace

void SceneManager::Describe(ClassDescription& is) { is.Named("SceneManager"); }

// Reads the active scene once at the start, because the event only reports later changes.
void SceneManager::InitComponent() {
  World& world = GetWorld();
  activeScene = KindOf(world.ActiveScene());
  world.onActiveSceneChanged.Subscribe(this, [this](Scene& scene) { activeScene = KindOf(scene); });
  world.onSceneLoaded.Subscribe(this, [this](Scene& scene, LoadMode mode) {
    // Other load modes leave secondScene unchanged. "Game UI" gives GameUi, and every other
    // additive scene gives Map, even one listed in KINDS_OF_SCENES.
    if (mode == LoadMode::ADDITIVE)
      secondScene = ToLower(scene.name) == "game ui" ? SceneEnum::GameUi : SceneEnum::Map;
  });
  world.onSceneUnloaded.Subscribe(this, [this](const std::string&) { secondScene = SceneEnum::None; });
}

}  // namespace qv
