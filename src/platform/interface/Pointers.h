#pragma once

#include <map>
#include <memory>
#include <vector>

#include "platform/interface/PointerEvent.h"
#include "platform/object/World.h"

namespace qv {

class Graphic;

// Carries fingers to the interface: finds what lies under them and tells those who listen.
class Pointers : public WorldPart {
 public:
  explicit Pointers(World& world) : world(world) {}

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

  // Switches the whole interface off for fingers, or on again. What is drawn still covers the scene behind it.
  void SetEnabled(bool on);
  bool IsEnabled() const { return enabled; }

  // ---- For whoever watches the fingers ----

  void Press(int finger, vec2 pixel);
  void Move(int finger, vec2 pixel);
  void Release(int finger, vec2 pixel);

  // True if interface lies between the player and the scene at this pixel.
  bool Covers(vec2 pixel) { return At(pixel) != nullptr; }

  // The front-most graphic at this pixel that takes touches, or null.
  Graphic* At(vec2 pixel);

 private:
  // A finger on its way, with those who have to hear of its end.
  struct Pointer {
    PointerEvent event;
    Ref<SceneObject> presses;
    Ref<SceneObject> clicks;
    Ref<SceneObject> drags;
  };

  void LookUnder(PointerEvent& event, vec2 pixel);
  static void EndPress(Pointer& pointer);
  static void EndDrag(Pointer& pointer);

  World& world;
  bool enabled = true;
  std::map<int, std::shared_ptr<Pointer>> pointers;
};

}  // namespace qv
