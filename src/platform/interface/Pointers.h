#pragma once

#include <map>
#include <memory>

#include "platform/interface/PointerEvent.h"
#include "platform/object/World.h"
#include "platform/touch/Touch.h"

namespace qv {

class Graphic;

// Carries fingers to the interface: finds what lies under them and tells those who listen. The scene is told
// of what covers it, too.
class Pointers : public WorldPart {
 public:
  explicit Pointers(World& world);

  // Switches the whole interface off for fingers, or on again. What is drawn still covers the scene behind
  // it.
  void SetEnabled(bool on);
  bool IsEnabled() const { return enabled; }

  // The front-most graphic at this pixel that takes touches, or null.
  Graphic* At(vec2 pixel) const;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  // A finger on its way, with those who have to hear of it.
  struct Pointer {
    PointerEvent event;
    Ref<SceneObject> presses;
    Ref<SceneObject> clicks;
    Ref<SceneObject> drags;
    bool isDragging = false;
  };

  void HandleOnDown(const FingerRecord& finger);
  void HandleOnDrag(const FingerRecord& finger, DragPhase phase);
  void HandleOnTap(const FingerRecord& finger) { Lift(finger->number); }
  void HandleOnUp(const FingerRecord& finger);
  void HandleOnHover(const FingerRecord& mouse);
  void Lift(int finger);
  static void EndPress(Pointer& pointer);
  static void EndDrag(Pointer& pointer);

  World& world;
  Owner listener;
  bool enabled = true;
  std::map<int, std::shared_ptr<Pointer>> pointers;
  Ref<SceneObject> hovered;
};

}  // namespace qv
