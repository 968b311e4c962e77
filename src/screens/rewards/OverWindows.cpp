#include "screens/rewards/OverWindows.h"

#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "ui/manager/WindowManager.h"

namespace qv {

Camera& InterfaceCamera() { return WindowManager::Instance()->GetCanvas()->ViewedBy(); }

vec3 InterfacePoint(vec3 place, const Camera& seenBy) {
  const vec2 pixel(seenBy.WorldToScreen(place));
  return InterfaceCamera().ScreenToWorld({pixel, WindowManager::Instance()->GetCanvas()->distance});
}

void ShowOverWindows(SceneObject& object) {
  const Canvas& canvas = *WindowManager::Instance()->GetCanvas();
  for (Renderer* part : object.FindAllInTree<Renderer>(Search::ALL)) {
    part->viewer = canvas.ViewedBy();
    part->sortingLayer = canvas.sortingLayer;
    part->order += canvas.order + 1;
  }
}

}  // namespace qv
