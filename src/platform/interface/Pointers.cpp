#include "platform/interface/Pointers.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Graphic.h"

namespace qv {

namespace {

// A finger is never quite still. This far, in units, it may stray before it drags.
constexpr float DRAG_THRESHOLD = 10;

// The nearest object from here upwards with somebody at work who listens to this.
template <class Listener>
SceneObject* ListenerAbove(SceneObject* object) {
  for (; object; object = object->Parent())
    for (Component* component : object->Components())
      if (component->IsAtWork() && !component->IsDoomed() && dynamic_cast<Listener*>(component)) return object;
  return nullptr;
}

template <class Listener>
void Tell(Ref<SceneObject> object, const PointerEvent& event, void (Listener::*what)(const PointerEvent&)) {
  if (!object) return;
  std::vector<Ref<Component>> components(object->Components().begin(), object->Components().end());
  for (Ref<Component> component : components) {
    if (!component || !component->IsAtWork()) continue;
    if (auto* listener = dynamic_cast<Listener*>(component.Get()))
      Contain("a pointer event", [&] { (listener->*what)(event); });
  }
}

}  // namespace

Graphic* Pointers::At(vec2 pixel) {
  std::vector<Canvas*> canvases = world.FindAll<Canvas>();
  auto isNearer = [](Canvas* a, Canvas* b) {
    return std::tuple(a->ViewedBy().depth, int(a->sortingLayer), a->order) >
           std::tuple(b->ViewedBy().depth, int(b->sortingLayer), b->order);
  };
  std::reverse(canvases.begin(), canvases.end());  // of equals the later one covers the earlier
  std::stable_sort(canvases.begin(), canvases.end(), isNearer);
  for (Canvas* canvas : canvases) {
    if (!canvas->IsAtWork() || !canvas->visible) continue;
    if (Graphic* graphic = canvas->GraphicAt(pixel)) return graphic;
  }
  return nullptr;
}

void Pointers::LookUnder(PointerEvent& event, vec2 pixel) {
  Graphic* graphic = At(pixel);
  event.object = graphic ? &graphic->Object() : nullptr;
  event.step = pixel - event.pixel;
  event.pixel = pixel;
}

void Pointers::Press(int finger, vec2 pixel) {
  if (!enabled) return;
  auto pointer = std::make_shared<Pointer>();
  PointerEvent& event = pointer->event;
  event.finger = finger;
  event.pixel = event.start = pixel;
  event.startTime = world.clock.realTime;
  LookUnder(event, pixel);
  if (!event.object) return;

  SceneObject* object = event.object.Get();
  event.pressed = object;
  event.canvas = object->FindAbove<Canvas>();
  pointer->presses = ListenerAbove<PressListener>(object);
  pointer->clicks = ListenerAbove<ClickListener>(object);
  pointer->drags = ListenerAbove<DragListener>(object);
  pointers[finger] = pointer;
  Tell(pointer->presses, event, &PressListener::WhenPressed);
}

void Pointers::Move(int finger, vec2 pixel) {
  auto found = pointers.find(finger);
  if (found == pointers.end() || pixel == found->second->event.pixel) return;
  std::shared_ptr<Pointer> pointer = found->second;  // a listener may end it
  PointerEvent& event = pointer->event;
  LookUnder(event, pixel);
  if (!pointer->drags) return;

  if (!event.isDragging) {
    float unit = event.canvas ? event.canvas->PixelsPerUnit() : 1;
    if (glm::distance(pixel, event.start) < DRAG_THRESHOLD * unit) return;
    event.isDragging = true;
    // Whoever was pressed only hears of a click if it is the one that is dragged.
    if (!(pointer->clicks == pointer->drags)) pointer->clicks = nullptr;
    if (!(pointer->presses == pointer->drags)) EndPress(*pointer);
    Tell(pointer->drags, event, &DragListener::WhenDragBegins);
  }
  Tell(pointer->drags, event, &DragListener::WhenDragged);
}

void Pointers::Release(int finger, vec2 pixel) {
  auto found = pointers.find(finger);
  if (found == pointers.end()) return;
  std::shared_ptr<Pointer> pointer = found->second;
  pointers.erase(found);
  LookUnder(pointer->event, pixel);

  EndPress(*pointer);
  SceneObject* clicked = ListenerAbove<ClickListener>(pointer->event.object.Get());
  if (clicked && pointer->clicks == clicked) Tell(pointer->clicks, pointer->event, &ClickListener::WhenClicked);
  EndDrag(*pointer);
}

void Pointers::EndPress(Pointer& pointer) {
  Ref<SceneObject> released = std::exchange(pointer.presses, nullptr);
  Tell(released, pointer.event, &PressListener::WhenReleased);
}

void Pointers::EndDrag(Pointer& pointer) {
  Ref<SceneObject> dragged = std::exchange(pointer.drags, nullptr);
  if (pointer.event.isDragging) Tell(dragged, pointer.event, &DragListener::WhenDragEnds);
}

void Pointers::SetEnabled(bool on) {
  enabled = on;
  if (on) return;
  // Nobody stays pressed or dragged.
  for (auto& [finger, pointer] : std::exchange(pointers, {})) {
    EndPress(*pointer);
    EndDrag(*pointer);
  }
}

}  // namespace qv
