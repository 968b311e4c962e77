/*
 * Turns the events of Touch into calls to listeners on interface objects. When a finger comes
 * down, its listeners for presses, clicks and drags are chosen and stored under its number, and
 * later events go to these, wherever the finger is. The entry ends with a tap, the end of a drag,
 * an interruption or SetEnabled(false). Any listener may destroy objects or disable the interface,
 * so state is updated before listeners are called, and objects are held by Ref.
 */
#include "platform/interface/Pointers.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Graphic.h"

namespace qv {

namespace {

// Returns the nearest object, from this one upwards, with an active listener of this kind.
template <class Listener>
SceneObject* ListenerAbove(SceneObject* object) {
  for (; object; object = object->Parent())
    for (Component* component : object->Components())
      if (component->IsActiveAndEnabled() && !component->IsMarkedForDestruction() &&
          dynamic_cast<Listener*>(component))
        return object;
  return nullptr;
}

// Calls all listeners of this kind on the object. Any of them may destroy it.
template <class Listener, class... Args>
void Notify(Ref<SceneObject> object, void (Listener::*what)(Args...), const std::decay_t<Args>&... args) {
  if (!object) return;
  // Copied, because a listener may change the object's components or destroy the object. Each one
  // is checked again just before its call.
  std::vector<Ref<Component>> components(object->Components().begin(), object->Components().end());
  for (Ref<Component> component : components) {
    if (!component || !component->IsActiveAndEnabled()) continue;
    if (auto* each = dynamic_cast<Listener*>(component.Get()))
      CatchAndLog("a pointer event", [&] { (each->*what)(args...); });
  }
}

}  // namespace

Pointers::Pointers(World& world) : world(world) {
  Touch& touch = world.Get<Touch>();
  touch.interfaceAt = [this](vec2 pixel) {
    Graphic* graphic = At(pixel);
    return graphic ? &graphic->Object() : nullptr;
  };
  touch.onDown.Subscribe(&listener, [this](const FingerRecord& finger) { HandleOnDown(finger); });
  touch.onUp.Subscribe(&listener, [this](const FingerRecord& finger) { HandleOnUp(finger); });
  touch.onTap.Subscribe(&listener, [this](const FingerRecord& finger) { HandleOnTap(finger); });
  touch.onHover.Subscribe(&listener, [this](const FingerRecord& mouse) { HandleOnHover(mouse); });
  touch.onDrag.Subscribe(
      &listener, [this](const FingerRecord& finger, DragPhase phase) { HandleOnDrag(finger, phase); });
}

Graphic* Pointers::At(vec2 pixel) const {
  std::vector<Canvas*> canvases = world.FindAll<Canvas>();
  // The camera's depth decides first, then the sorting layer. The order only counts between
  // canvases that are equal in both.
  auto isNearer = [](Canvas* a, Canvas* b) {
    return std::tuple(a->ViewedBy().depth, int(a->sortingLayer), a->order) >
           std::tuple(b->ViewedBy().depth, int(b->sortingLayer), b->order);
  };
  std::reverse(canvases.begin(), canvases.end());  // of equal canvases, the later one is in front
  std::stable_sort(canvases.begin(), canvases.end(), isNearer);
  for (Canvas* canvas : canvases) {
    if (!canvas->IsActiveAndEnabled() || !canvas->visible) continue;
    if (Graphic* graphic = canvas->GraphicAt(pixel)) return graphic;
  }
  return nullptr;
}

void Pointers::HandleOnDown(const FingerRecord& finger) {
  SceneObject* object = finger->startObject.Get();
  Canvas* canvas = object ? object->FindInParents<Canvas>() : nullptr;
  // Without an entry in the map, the later events of this finger are ignored too.
  if (!enabled || !canvas) return;
  auto pointer = std::make_shared<Pointer>();
  pointer->event = {finger, canvas};
  pointer->presses = ListenerAbove<PressListener>(object);
  pointer->clicks = ListenerAbove<ClickListener>(object);
  pointer->drags = ListenerAbove<DragListener>(object);
  pointers[finger->number] = pointer;
  Notify(pointer->presses, &PressListener::WhenPressed, pointer->event);
}

void Pointers::HandleOnDrag(const FingerRecord& finger, DragPhase phase) {
  auto found = pointers.find(finger->number);
  if (found == pointers.end()) return;
  std::shared_ptr<Pointer> pointer = found->second;  // a listener may remove it from the map
  // If nothing can be dragged here, the press and the click stay, so a button outside any list can
  // still be clicked after the finger has moved.
  if (pointer->drags && !pointer->isDragging) {
    pointer->isDragging = true;
    // The pressed object only receives further events if it is also the dragged one.
    if (!(pointer->clicks == pointer->drags)) pointer->clicks = nullptr;
    // For a button in a list, the button is released before the list's drag begins. An object that
    // is both pressed and dragged stays pressed until the finger is lifted.
    if (!(pointer->presses == pointer->drags)) EndPress(*pointer);
    Notify(pointer->drags, &DragListener::WhenDragBegins, pointer->event);
  }
  // If a listener has just disabled the interface, drags is empty by now and this does nothing.
  Notify(pointer->drags, &DragListener::WhenDragged, pointer->event);
  if (phase == DragPhase::ENDS) Lift(finger->number);
}

// Only handles interrupted touches, which end without a click. When a finger is lifted, the tap or drag calls
// Lift.
void Pointers::HandleOnUp(const FingerRecord& finger) {
  auto found = pointers.find(finger->number);
  if (!finger->isCancelled || found == pointers.end()) return;
  std::shared_ptr<Pointer> pointer = found->second;
  pointers.erase(found);
  EndPress(*pointer);
  EndDrag(*pointer);
}

void Pointers::Lift(int finger) {
  auto found = pointers.find(finger);
  if (found == pointers.end()) return;
  std::shared_ptr<Pointer> pointer = found->second;
  pointers.erase(found);
  EndPress(*pointer);
  // Looks for the listener above the object where the finger is now, so coming down on a button's
  // icon and lifting over its label is still a click. This happens after WhenReleased, which may
  // have disabled or destroyed the button.
  SceneObject* clicked = ListenerAbove<ClickListener>(pointer->event.finger->object.Get());
  if (clicked && pointer->clicks == clicked)
    Notify(pointer->clicks, &ClickListener::WhenClicked, pointer->event);
  EndDrag(*pointer);
}

void Pointers::EndPress(Pointer& pointer) {
  // Emptied before the call, so that a press is released only once, even if the listener causes
  // another EndPress.
  Notify(std::exchange(pointer.presses, nullptr), &PressListener::WhenReleased, pointer.event);
}

void Pointers::EndDrag(Pointer& pointer) {
  Ref<SceneObject> dragged = std::exchange(pointer.drags, nullptr);
  if (pointer.isDragging) Notify(dragged, &DragListener::WhenDragEnds, pointer.event);
}

void Pointers::HandleOnHover(const FingerRecord& mouse) {
  SceneObject* object = enabled ? ListenerAbove<HoverListener>(mouse->object.Get()) : nullptr;
  // Moving between graphics below the same listener changes nothing.
  if (hovered == object) return;
  Notify(std::exchange(hovered, Ref<SceneObject>(object)), &HoverListener::WhenHovered, false);
  Notify(hovered, &HoverListener::WhenHovered, true);
}

void Pointers::SetEnabled(bool on) {
  enabled = on;
  // Fingers that are still down lose their entries, so they have no effect until they come down
  // again, even if the interface is enabled before that. The map is emptied first, as listeners
  // may cause changes to it.
  if (on) return;
  // Release everything that is pressed or dragged.
  for (auto& [finger, pointer] : std::exchange(pointers, {})) {
    EndPress(*pointer);
    EndDrag(*pointer);
  }
  Notify(std::exchange(hovered, nullptr), &HoverListener::WhenHovered, false);
}

}  // namespace qv
