#include "board/layout/LayoutControllers.h"

#include "core/log/Debug.h"
#include "platform/object/World.h"

namespace qv::layout {

LayoutControllers& LayoutControllers::All() {
  static LayoutControllers all;
  return all;
}

SceneObject* LayoutControllers::Build(const ControllerInfo& info, const LayoutBoard& board,
                                      SceneObject& parent) const {
  Debug::Log("Entra como: " + info.Id);
  auto kind = kinds.find(info.Id);
  if (kind == kinds.end()) {
    LogWarning("[ControllerInfo] - ToGameObject: there is no controller {}", info.Id);
    return nullptr;
  }
  Debug::Log("Sale como: " + info.Id);
  if (kind->second.isNeeded && !kind->second.isNeeded(info)) return nullptr;
  SceneObject* model = GetPrefabByName(info.Id);
  if (!model) return nullptr;
  SceneObject& made = parent.GetWorld().Instantiate(*model, &parent);
  made.name = info.Id;
  if (kind->second.fill(made, info, board)) return &made;
  LogError("[ControllerInfo] - ToGameObject: the template {} lacks its controller", info.Id);
  made.Destroy();
  return nullptr;
}

}  // namespace qv::layout
