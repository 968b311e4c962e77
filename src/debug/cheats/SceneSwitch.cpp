#include "debug/cheats/SceneSwitch.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Finds the object with this name that contains a camera or a canvas. Unrelated objects may have the same
// name.
template <class Drawer>
SceneObject* FindHolderOf(const std::string& name) {
  for (const Drawer* drawer : World::Current().FindAll<Drawer>())
    for (SceneObject* holder = &drawer->Object(); holder; holder = holder->Parent())
      if (holder->name == name) return holder;
  return nullptr;
}

}  // namespace

void SceneSwitch::Describe(ClassDescription& is) {
  is.Field("label", &SceneSwitch::label);
  is.Field("name", &SceneSwitch::name);
  is.Field("camera", &SceneSwitch::camera);
}

bool SceneSwitch::FindPart() {
  if (object) return true;
  // If the object was destroyed with its level, forget the cameras and canvases that were hidden there.
  Show();
  object = FindHolderOf<Camera>(name);
  if (!object) object = FindHolderOf<Canvas>(name);
  return static_cast<bool>(object);
}

// Removes the cameras' layers instead of disabling them, so that they still clear the screen.
void SceneSwitch::Hide() {
  for (Camera* eye : object->FindAllInTree<Camera>(Search::ALL))
    if ((camera.empty() || eye->Object().name == camera) && eye->layers != 0)
      cameras.emplace_back(eye, std::exchange(eye->layers, 0u));
  if (!camera.empty()) return;
  for (Canvas* canvas : object->FindAllInTree<Canvas>(Search::ALL))
    if (std::exchange(canvas->visible, false)) canvases.emplace_back(canvas);
}

void SceneSwitch::Show() {
  for (const auto& [eye, layers] : std::exchange(cameras, {}))
    if (eye) eye->layers = layers;
  for (const Ref<Canvas>& canvas : std::exchange(canvases, {}))
    if (canvas) canvas->visible = true;
}

}  // namespace qv
