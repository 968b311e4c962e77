/*
 * Creates a board's controllers from a registry that maps each Id to a test and a fill function.
 * Build finds the kind, runs the test, instantiates the template and lets the fill function
 * configure it. An unregistered Id either aborts the level by an exception or is skipped with a
 * warning, as IsEssential decides.
 */
#include "board/layout/LayoutControllers.h"

#include <algorithm>
#include <array>

#include "core/log/Debug.h"
#include "platform/object/World.h"

namespace qv::layout {

namespace {

// Whether the board would play differently without this controller. If so, the level must not be built
// without it.
bool IsEssential(const std::string& id) {
  using Info = ControllerInfo;
  return std::ranges::count(
             std::array{Info::IRREGULAR_PANEL_CREATOR_TOKEN, Info::PANEL_CREATOR_TOKEN,
                        Info::PANEL_CREATOR_ALT_TOKEN, Info::REPLICATOR_TOKEN, Info::REPLICATOR_LAYERED_TOKEN,
                        Info::REGENERATOR_TOKEN, Info::DROPPERSPAWNER_TOKEN, Info::CONNECTIONSPAWNER_TOKEN,
                        Info::SPAWNER_TOKEN, Info::BATTLE_TOKEN, Info::PANEL_TUNNELTHROUGH_TOKEN},
             id) > 0;
}

}  // namespace

// The registry is created on the first call, so kinds can be registered from any point of the
// program's start.
LayoutControllers& LayoutControllers::All() {
  static LayoutControllers all;
  return all;
}

SceneObject* LayoutControllers::Build(const ControllerInfo& info, const LayoutBoard& board,
                                      SceneObject& parent) const {
  Debug::Log("Entra como: " + info.Id);
  auto kind = kinds.find(info.Id);
  if (kind == kinds.end()) {
    if (IsEssential(info.Id))
      throw BuildFailure("[ControllerInfo] - ToGameObject: unknown controller " + info.Id);
    LogWarning("[ControllerInfo] - ToGameObject: unknown controller {}", info.Id);
    return nullptr;
  }
  Debug::Log("Sale como: " + info.Id);
  // A kind without a test is always needed. The test runs before the template is looked up, so a
  // controller that is not needed causes no error about a missing template.
  if (kind->second.isNeeded && !kind->second.isNeeded(info)) return nullptr;
  SceneObject* model = GetPrefabByName(info.Id);
  if (!model) return nullptr;
  SceneObject& made = parent.GetWorld().Instantiate(*model, &parent);
  made.name = info.Id;
  // The fill function returns false only if the instance lacks the registered component. The
  // useless instance is then removed.
  if (kind->second.fill(made, info, board)) return &made;
  LogError("[ControllerInfo] - ToGameObject: the template {} has no controller component", info.Id);
  made.Destroy();
  return nullptr;
}

}  // namespace qv::layout
