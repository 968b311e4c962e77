#pragma once

#include <map>
#include <memory>

#include "platform/interface/PointerEvent.h"
#include "platform/object/World.h"
#include "platform/touch/Touch.h"

namespace qv {

class Graphic;

// Passes touches to the interface: finds what is under each finger and calls its listeners. Also tells Touch
// where the interface covers the scene.
class Pointers : public WorldSubsystem {
 public:
  explicit Pointers(World& world);

  // Enables or disables touches for the whole interface. While disabled, the interface still covers the scene
  // behind it.
  void SetEnabled(bool on);
  bool IsEnabled() const { return enabled; }

  // Returns the frontmost graphic at this pixel that takes touches, or null.
  Graphic* At(vec2 pixel) const;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  // A finger that is down, with the objects that receive its events.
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
